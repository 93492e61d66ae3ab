import { expect } from "@playwright/test";

import { createDocument, createGroup } from "../simulator/cloud/knowledge/groups";
import { pause } from "../simulator/pause";
import { playersNow, watchPlayers } from "./players";
import { press, toast } from "./steps";
import { test } from "./test";

test("the user changes the wake word, listens to voices and chooses another one", async ({ page, robot, cloud }) => {
  await watchPlayers(page);
  await page.goto("/(config)");
  await press(page, "Wake Word");
  await page.getByRole("textbox").fill("你好小星");
  await press(page, "OK");
  await toast(page, "Wake word updated");
  expect(robot.state.wake_word).toBe("你好小星");

  const heard = async () => (await playersNow(page)).filter(({ isPlaying }) => isPlaying).map(({ file }) => file);
  await press(page, "Preview: Mia");
  await press(page, "Preview: Sohee");
  await expect.poll(heard).toEqual([expect.stringMatching(/^sohee.*mp3/)]);
  await press(page, "Select: Sohee");
  await toast(page, "Voice changed. It will take effect from the next voice response.");
  expect(await heard()).toEqual([]);
  expect(cloud.identities.find(robot.state.accid)).toMatchObject({ voice: "Sohee", nickname: "Stella" });

  const talkButton = page.getByRole("button", { name: "Voice Conversation Shortcut" });
  await expect(talkButton).toBeVisible();
  await page.getByRole("switch", { name: "Voice Conversation Shortcut" }).click();
  await expect(talkButton).toHaveCount(0);
  await page.getByRole("switch", { name: "Voice Interaction" }).click();
  await toast(page, "Robot interaction disabled");
  await expect(page.getByText("Continuous Commands")).toHaveCount(0);
});

test("a document is uploaded, read and enabled for the robot", async ({ page, robot, cloud }) => {
  cloud.knowledge.manner.parseMs = 1_000;
  const upload = "POST /tivra-knowledge/v1/agent/datasets/:group/files/upload-and-parse";
  await page.goto("/(config)");
  const { groups } = cloud.knowledge.bases.get(robot.state.accid)!;
  for (let i = 1; i <= 6; i++) groups.push(createGroup(`Hall ${i}`));
  await page.getByRole("tab", { name: "Knowledge Base" }).click();
  await press(page, "Create Group");
  await page.getByRole("alertdialog").getByRole("textbox").fill("Tours");
  await press(page, "OK");
  await expect(page.getByRole("tab", { name: "Tours" })).toBeInViewport({ ratio: 0.9 });
  await press(page, "Manage");
  await press(page, "Delete: Tours");
  await press(page, "Delete");
  await expect(page.getByRole("tab", { name: "Default Group", selected: true })).toBeInViewport({ ratio: 0.9 });
  await page.getByRole("tab", { name: "Museum" }).click();
  const chooser = page.waitForEvent("filechooser");
  await press(page, "Upload Document");
  const text = "The robot hall opens at nine.\n\nRobots sleep at night.";
  await (await chooser).setFiles({ name: "Robot hall.txt", mimeType: "text/plain", buffer: Buffer.from(text) });

  cloud.answer(upload, { status: 500 });
  const name = page.getByRole("alertdialog").getByRole("textbox");
  await expect(name).toHaveValue("Robot hall");
  await name.fill("Halls");
  await press(page, "OK");
  await toast(page, "Upload failed. Please try again.");
  cloud.recover(upload);
  cloud.delay(700);
  const ok = page.getByRole("button", { name: "OK", exact: true });
  await expect(ok).not.toHaveCSS("pointer-events", "none");
  // The second tap must not cancel the upload that the first one has started.
  const { x, y, width, height } = (await ok.boundingBox())!;
  for (let tap = 0; tap < 2; tap++) await page.mouse.click(x + width / 2, y + height / 2, { delay: 20 });
  await expect(page.getByText("Uploading")).toBeVisible();
  const document = page.getByRole("row", { name: "Halls.txt" });
  await expect(document.getByText("Parsing")).toBeVisible();
  cloud.delay(0);

  await document.getByText("Enable", { exact: true }).click();
  await expect(document.getByText("Enabled", { exact: true })).toBeVisible();
  const [museum] = cloud.knowledge.bases.get(robot.state.accid)!.groups;
  expect(cloud.knowledge.bases.get(robot.state.accid)!.enabled.documents).toContain(museum!.documents[0]!.id);
  await document.getByText("View").click();
  await expect(page.getByText("Robots sleep at night.")).toBeVisible();
  await expect(page.getByText("43 characters")).toBeVisible();
  // The document can be disabled here, too. The confirmation dialog opens on top of the document's text.
  await press(page, "Disable");
  await press(page, "Disable");
  await expect(page.getByText("Can Be Enabled").last()).toBeVisible();
  await press(page, "Close");
  await press(page, "Delete: Halls.txt");
  await press(page, "Delete");
  await expect(document).toBeHidden();
  expect(museum!.documents.map(({ name }) => name)).not.toContain("Halls.txt");
});

test("a long list of documents is complete while the user scrolls, and stays there after a deletion", async ({
  page,
  robot,
  cloud,
}) => {
  const articles = Array.from({ length: 60 }, (_, i) => createDocument(`Article ${i + 1}.txt`, "Text", Date.now()));
  cloud.knowledge.bases.get(robot.state.accid)!.groups.push(createGroup("Shop", articles));
  await page.goto("/(config)");
  await page.getByRole("tab", { name: "Knowledge Base" }).click();
  await page.getByRole("tab", { name: "Shop" }).click();
  await expect(page.getByRole("row", { name: "Article 1.txt" })).toBeVisible();
  await page.mouse.move(800, 600);
  for (let turn = 0; turn < 20; turn++) {
    await page.mouse.wheel(0, 600);
    await pause(60);
  }
  await expect(page.getByRole("row", { name: "Article 60.txt" })).toBeInViewport();
  await page.mouse.wheel(0, -400);
  await expect(page.getByRole("row", { name: "Article 50.txt" })).toBeInViewport();
  cloud.delay(300);
  await page.getByRole("button", { name: "Delete: Article 50.txt" }).click();
  await press(page, "Delete");
  await expect(page.getByText("59 items")).toBeVisible();
  await expect(page.getByRole("row", { name: "Article 49.txt" })).toBeInViewport();
});

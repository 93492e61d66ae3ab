import type { Locator } from "@playwright/test";

import { type Touch, touchScreen } from "../e2e/touchScreen";
import { createDocument } from "../simulator/cloud/knowledge/groups";
import { pause } from "../simulator/pause";
import type { Figure, Open } from "./figure";
import { finger } from "./fingers";
import { share } from "./share";

/** Whether a stop still works at once while the app opens large data on a slow CPU. */
export async function measureKnowledge(open: Open): Promise<Figure[]> {
  const { page, robot, cloud, slowDown, close } = await open("/(config)");
  // While the robot copies people, every screen has a stop slider.
  robot.change({ vision: { ...robot.state.vision, action_mimic: true } });
  let stoppedAt = Infinity;
  // The stop fails each time, so that the robot can be stopped again.
  robot.answer("request_damping", () => {
    stoppedAt = Math.min(stoppedAt, performance.now());
    return { result: "fail" };
  });
  const { groups } = cloud.knowledge.bases.get(robot.state.accid)!;
  const group = (name: string) => groups.find((group) => group.name === name)!;
  const documentOf = (name: string, text: string) => createDocument(name, text, "2026-12-28T14:05:00Z");
  group("Museum").documents.unshift(documentOf("Long.txt", "The robot hall opens at nine. ".repeat(349_525)));
  group("Sales").documents = Array.from({ length: 500 }, (_, i) => documentOf(`Price list ${i}.pdf`, "Free"));
  await page.reload();
  const touch = await touchScreen(page);
  const tab = (name: string) => page.getByRole("tab", { name });
  await tab("Knowledge Base").click();
  await tab("Museum").click();
  const long = page.getByRole("row", { name: "Long.txt" });

  async function measure(name: string, what: Locator, leave: Locator): Promise<Figure> {
    const delays: number[] = [];
    for (let i = 0; i < 20; i++) {
      await long.waitFor();
      await pause(1_000);
      await slowDown(4);
      await tap(touch, what);
      await pause(i * 40);
      stoppedAt = Infinity;
      const up = await slideInTime(touch);
      while (stoppedAt === Infinity && performance.now() < up + 5_000) await pause(5);
      delays.push(stoppedAt - up);
      await slowDown(1);
      await leave.click();
    }
    const value = share(delays, 0.95);
    return {
      name: `Time from the release of the stop slider to the stop command while ${name} opens, 95 %`,
      value,
      limit: 100,
      unit: "ms",
    };
  }
  const figures = [
    await measure("a group of 500 documents", tab("Sales"), tab("Museum")),
    await measure("a text of 10 MB in one line", long.getByText("View"), page.getByRole("button", { name: "Close" })),
  ];
  await close();
  return figures;
}

async function tap(touch: Touch, what: Locator) {
  const { x, y, width, height } = (await what.boundingBox())!;
  await touch("touchStart", finger(1, x + width / 2, y + height / 2));
  await touch("touchEnd");
}

/**
 * Slides like a real finger, which does not wait for the page. It is lifted after a fifth of a second, even if the page
 * is busy.
 */
async function slideInTime(touch: Touch) {
  void touch("touchStart", finger(1, 1041, 44));
  for (let moved = 20; moved <= 220; moved += 20) {
    await pause(16);
    void touch("touchMove", finger(1, 1041 + moved, 44));
  }
  void touch("touchEnd");
  return performance.now();
}

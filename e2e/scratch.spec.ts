import { test } from "./test";
test("library", async ({ page, robot, cloud }) => {
  page.on("console", (m) => { if (m.type() !== "log") console.log(m.type(), m.text().slice(0, 300)); });
  page.on("pageerror", (e) => console.log("PAGEERROR", e.message));
  await page.goto("/(console)");
  await page.waitForTimeout(5000);
  await page.screenshot({ path: "test-results/a1.png" });
  await page.getByRole("button", { name: "Preview" }).click();
  await page.waitForTimeout(3000);
  await page.screenshot({ path: "test-results/a2.png" });
  await page.getByText("Mine", { exact: true }).click();
  await page.waitForTimeout(3000);
  await page.screenshot({ path: "test-results/a3.png" });
  console.log(robot.received.map((r) => r.title).join(" "));
});

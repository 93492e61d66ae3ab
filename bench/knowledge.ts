import { createDocument } from "../simulator/cloud/knowledge/groups";
import { pause } from "../simulator/pause";
import type { Figure, Open } from "./figure";

/** How long the app stands still while a document with 1 MB of text opens. */
export async function measureKnowledge(open: Open): Promise<Figure[]> {
  const { page, robot, cloud, slowDown, close } = await open("/(config)");
  const [museum] = cloud.knowledge.bases.get(robot.state.accid)!.groups;
  const line = "The steam engine of 1890 still runs every day, at eleven and at three. ";
  const text = `${line.repeat(12)}\n\n`.repeat(2 ** 20 / (line.length * 12 + 2));
  museum!.documents.unshift(createDocument("The whole book.txt", text, "2026-12-28T14:05:00Z"));
  await page.getByRole("tab", { name: "Knowledge Base" }).click();
  await page.getByRole("tab", { name: "Museum" }).click();
  const row = page.getByRole("row", { name: "The whole book.txt" });
  await row.waitFor();
  await pause(1_000);
  await slowDown(4);
  await page.evaluate(() => {
    const tasks: number[] = [];
    Object.assign(globalThis, { tasks });
    new PerformanceObserver((list) => tasks.push(...list.getEntries().map(({ duration }) => duration))).observe({
      type: "longtask",
    });
  });
  await row.getByText("View").click();
  await page.getByText(line.trim(), { exact: false }).first().waitFor();
  await pause(3_000);
  const longest = await page.evaluate<number>("Math.max(0, ...tasks)");
  await close();
  return [
    {
      name: "The app stands still while 1 MB of text opens, CPU slowed 4 times",
      value: longest,
      limit: 500,
      unit: "ms",
    },
  ];
}

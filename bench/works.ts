import { press } from "../e2e/steps";
import { pause } from "../simulator/pause";
import type { Measurement, OpenApp } from "./measurement";

const WORKS = 500;
/** In milliseconds: how long the cloud takes to send each stored file. */
const FILE_MS = 100;

/** How soon the console shows a user's many works, the first time and after a visit to another screen. */
export async function measureWorks(open: OpenApp): Promise<Measurement[]> {
  const { page, cloud, close } = await open();
  const { works, manner } = cloud.content;
  const [work] = [...works].filter(({ name }) => name === "Lilys-Birthday");
  works.clear();
  for (let i = 0; i < WORKS; i++) works.add({ ...work!, name: `Work-${i}`, displayName: `Work ${i}` });
  manner.delayMs = FILE_MS;
  const listAfter = async (act: () => Promise<void>) => {
    const start = performance.now();
    await act();
    await page.getByRole("button", { name: "Work 0", exact: true }).waitFor();
    return performance.now() - start;
  };

  await page.getByText("86%").waitFor();
  const first = await listAfter(async () => {
    await press(page, /Control Center/);
    await page.getByRole("tab", { name: "Mine" }).click();
  });
  await press(page, "Configuration");
  await page.getByRole("tab", { name: "Knowledge Base" }).waitFor();
  await pause(1_000);
  // On the configuration screen, the back button is also called "Configuration".
  const again = await listAfter(() => press(page, "Configuration"));
  await close();
  return [
    {
      name: `Time until the console lists ${WORKS} works, ${FILE_MS} ms a file`,
      value: first,
      limit: 1_500,
      unit: "ms",
    },
    { name: "The same after coming back to the console", value: again, limit: 1_000, unit: "ms" },
  ];
}

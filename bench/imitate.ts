import { playersNow, watchPlayers } from "../e2e/players";
import { pause } from "../simulator/pause";
import type { Measurement, OpenApp } from "./measurement";

/** How many media players a long list of tasks uses. */
export async function measureImitation(open: OpenApp): Promise<Measurement[]> {
  const { page, cloud, close } = await open();
  const { tasks } = cloud.mimora;
  const [done] = tasks;
  for (let i = tasks.size; i < 100; i++)
    tasks.add({ ...done!, id: `copy-${i}`, name: `Copy${i}`, addresses: undefined });
  await watchPlayers(page);
  await page.addInitScript(() => localStorage.setItem("skip_imitate_notice", "true"));
  await page.goto(new URL("/imitate", page.url()).href);
  await page.getByText("Copy99").waitFor();
  await page.mouse.move(200, 600);
  let most = 0;
  for (let i = 0; i < 60; i++) {
    await page.mouse.wheel(0, 200);
    await pause(50);
    most = Math.max(most, (await playersNow(page)).length);
  }
  await page.getByText("HelloAll").waitFor();
  await close();
  return [{ name: "Most media players at a time in a list of 100 finished tasks", value: most, limit: 20, unit: "" }];
}

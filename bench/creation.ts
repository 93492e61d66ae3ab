import type { Measurement, OpenApp } from "./measurement";

const WORKS = 500;

/** How soon a user with many works sees the first of them. */
export async function measureCreation(open: OpenApp): Promise<Measurement[]> {
  const { page, cloud, slowDown, close } = await open();
  const { works } = cloud.content;
  const [work] = [...works].filter(({ name }) => name === "Lilys-Birthday");
  works.clear();
  for (let i = 0; i < WORKS; i++) works.add({ ...work!, name: `Work-${i}`, displayName: `Work ${i}` });

  await page.getByText("86%").waitFor();
  await page.evaluate(() => performance.setResourceTimingBufferSize(10_000));
  await slowDown(4);
  await page.getByRole("button", { name: "Create" }).click();
  const value = await page.evaluate(async () => {
    const hasCards = () =>
      [...document.querySelectorAll("[role=button]")].some(({ textContent }) => textContent === "Run");
    while (!hasCards()) await new Promise(requestAnimationFrame);
    const shownAt = performance.now();
    const answers = performance.getEntriesByType("resource") as PerformanceResourceTiming[];
    const ofCloud = answers.filter(({ name }) => name.includes("/content/"));
    return shownAt - Math.max(...ofCloud.map(({ responseEnd }) => responseEnd));
  });
  await close();
  const name = `Time from the cloud's last answer to the first of ${WORKS} works on the screen, CPU slowed 4 times`;
  return [{ name, value, limit: 1_000, unit: "ms" }];
}

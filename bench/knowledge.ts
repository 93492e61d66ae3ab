import { browserArgs, signInScript } from "../e2e/simulated";
import { createDocument } from "../simulator/cloud/knowledge/groups";
import { pause } from "../simulator/pause";
import { openBarePage } from "./bareBrowser";
import type { Measurement, OpenApp } from "./measurement";
import { finger } from "./fingers";
import { percentile } from "./percentile";

const ROBOT_ADDRESS = "127.0.0.10";
/** The position of the stop slider's knob, in pixels. */
const knob = { x: 1041, y: 44 };

/** Whether a stop still works at once while the app opens large data on a slow CPU. */
export async function measureKnowledge(open: OpenApp): Promise<Measurement[]> {
  const { page: firstPage, robot, cloud, close } = await open("/(config)", ROBOT_ADDRESS);
  const address = firstPage.url();
  await firstPage.close();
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

  const page = await openApp(address);
  await page.press("Knowledge Base");
  await page.press("Museum");

  async function measure(name: string, opener: string, leaver: string): Promise<Measurement> {
    const delays: number[] = [];
    for (let i = 0; i < 20; i++) {
      await page.find("Long.txt");
      await pause(1_000);
      await page.slowDown(4);
      await page.press(opener);
      await pause(i * 40);
      stoppedAt = Infinity;
      const up = await page.slideToStop();
      while (stoppedAt === Infinity && performance.now() < up + 5_000) await pause(5);
      delays.push(stoppedAt - up);
      await page.slowDown(1);
      await page.press(leaver);
    }
    const value = percentile(delays, 0.95);
    return {
      name: `Time from the release of the stop slider to the stop command while ${name} opens, 95 %`,
      value,
      limit: 100,
      unit: "ms",
    };
  }
  const measurements = [
    await measure("a group of 500 documents", "Sales", "Museum"),
    await measure("a text of 10 MB in one line", "View", "Close"),
  ];
  await page.close();
  await close();
  return measurements;
}

/** Opens the app without Playwright, which would block the page for longer than the app does. */
async function openApp(url: string) {
  const { send, close } = await openBarePage([...browserArgs(ROBOT_ADDRESS), "--ignore-certificate-errors"]);
  const screen = { width: 1280, height: 800, deviceScaleFactor: 1, mobile: false };
  await send("Page.enable");
  await send("Page.addScriptToEvaluateOnNewDocument", { source: signInScript });
  await send("Emulation.setDeviceMetricsOverride", screen);
  await send("Emulation.setTouchEmulationEnabled", { enabled: true, maxTouchPoints: 5 });
  await send("Page.navigate", { url });

  const touch = (type: string, ...touchPoints: object[]) => send("Input.dispatchTouchEvent", { type, touchPoints });
  /**
   * Waits for the first visible element with this label or text. The script `then` runs in the page, and can use this
   * `element`.
   */
  async function find(name: string, then = "") {
    const expression = `(() => {
      const nameOf = (element) => element.ariaLabel ?? (element.children.length ? "" : element.textContent);
      const isMeant = (element) => nameOf(element) === ${JSON.stringify(name)} && element.offsetWidth > 0;
      const element = [...document.querySelectorAll("*")].find(isMeant);
      if (element) { ${then} }
      return !!element;
    })()`;
    for (const end = performance.now() + 30_000; performance.now() < end; await pause(50)) {
      const { result } = await send<{ result: { value: boolean } }>("Runtime.evaluate", { expression });
      if (result.value) return;
    }
    throw new Error(`There is no "${name}" on the screen`);
  }
  return {
    close,
    find,
    press: (name: string) => find(name, "element.click()"),
    slowDown: (rate: number) => send("Emulation.setCPUThrottlingRate", { rate }),
    /** Does not wait for the page: a real finger is also lifted after a fifth of a second, even if the page is busy. */
    async slideToStop() {
      void touch("touchStart", finger(1, knob.x, knob.y));
      for (let moved = 20; moved <= 220; moved += 20) {
        await pause(16);
        void touch("touchMove", finger(1, knob.x + moved, knob.y));
      }
      void touch("touchEnd");
      return performance.now();
    },
  };
}

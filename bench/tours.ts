import type { Page } from "@playwright/test";

import { type Touch, touchScreen } from "../e2e/touchScreen";
import { pause } from "../simulator/pause";
import type { Measurement, OpenApp } from "./measurement";
import { percentile } from "./percentile";

const museum = "City Museum, floor 1";
const inMuseum = (route: string, more = "") => `/${route}?mapId=${encodeURIComponent(museum)}${more}`;
export const tourRoute = inMuseum("RouteRun", "&id=Short%20visit");
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });

/** Whether a tour stops at once, and whether the app shows the right map, markers and messages. */
export async function measureTours(open: OpenApp): Promise<Measurement[]> {
  return [
    await measureStops(open),
    await measureMarkers(open),
    await measureChoices(open),
    await measureLiveMap(open),
    await measureTimeout(open),
  ];
}

async function tap(touch: Touch, x: number, y: number) {
  await touch("touchStart", { x, y, id: 1 });
  const lifted = performance.now();
  await touch("touchEnd");
  return lifted;
}
async function start(page: Page) {
  await button(page, "Start").click();
  await button(page, "Stop").waitFor();
}

/**
 * The robot refuses each stop, so that it continues to walk and can be stopped again. The app also repeats a refused
 * stop by itself.
 */
async function measureStops(open: OpenApp): Promise<Measurement> {
  const { page, robot, close } = await open(tourRoute);
  const touch = await touchScreen(page);
  await start(page);
  const stops: number[] = [];
  robot.answer("request_canncel_navi", () => {
    stops.push(performance.now());
    return { result: "fail" };
  });
  const delays: number[] = [];
  for (let i = 0; i < 20; i++) {
    await button(page, "Stop").click();
    const { x, y } = (await page.getByRole("alertdialog").getByRole("button", { name: "Stop" }).boundingBox())!;
    // A finger needs this time to get to the button.
    await pause(400);
    const lifted = await tap(touch, x + 20, y + 20);
    await page.getByText("Execution Failed").last().waitFor();
    await pause(300);
    delays.push((stops.find((at) => at > lifted) ?? Infinity) - lifted);
  }
  await close();
  return {
    name: "Time from the confirmation of Stop to the stop command, 95 %",
    value: percentile(delays, 0.95),
    limit: 50,
    unit: "ms",
  };
}

/** The largest distance from a tap on the map to the middle of the marker that appears there. */
async function measureMarkers(open: OpenApp): Promise<Measurement> {
  const { page, close } = await open(inMuseum("StationCreate", "&type=add"));
  const touch = await touchScreen(page);
  // The map can be tapped when its picture has loaded.
  await page.locator('img[src*="/maps/"]').first().waitFor({ state: "attached" });
  let farthest = 0;
  const measure = async (x: number, y: number) => {
    await tap(touch, x, y);
    await pause(400);
    const marker = await page.locator('svg[viewBox="-40 -40 80 80"]').last().boundingBox();
    if (!marker) return void (farthest = Infinity);
    const off = Math.hypot(marker.x + marker.width / 2 - x, marker.y + marker.height / 2 - y);
    farthest = Math.max(farthest, off);
  };
  for (const height of [800, 720]) {
    await page.setViewportSize({ width: 1280, height });
    await pause(1_500);
    await measure(300.5, 250);
    // This tap hits the marker itself.
    await measure(306, 243);
    await page.mouse.move(400, 400);
    await page.mouse.wheel(0, 150);
    await pause(500);
    await measure(411, 333);
    await button(page, "Turn Right").click();
    await measure(640, 400);
    await button(page, "View image fullscreen").click();
    await pause(1_000);
    await measure(222, 555);
    await button(page, "Close").click();
    await pause(500);
  }
  await close();
  return { name: "Largest distance between a tap and its marker, of ten", value: farthest, limit: 1, unit: "px" };
}

async function measureChoices(open: OpenApp): Promise<Measurement> {
  const { page, robot, close } = await open("/(tour)/config");
  let wrong = 0;
  for (let i = 0; i < 8; i++) {
    const names = i % 2 ? ["Depot", museum, "Showroom"] : ["Showroom", "Depot", museum];
    for (const name of names) {
      await button(page, name).click();
      await pause(i * 20);
    }
    await pause(3_500);
    const last = names.at(-1)!;
    const points = await page.getByText("Guide Points:").locator("..").innerText();
    const isRight = robot.state.loaded_map_name === last && points.includes(last === museum ? "8" : "10");
    if (!isRight) wrong++;
  }
  await close();
  return { name: "Wrong maps after eight series of quick choices", value: wrong, limit: 0, unit: "" };
}

/** Whether the map stays visible while the robot is mapping. The robot takes two seconds to send each picture. */
async function measureLiveMap(open: OpenApp): Promise<Measurement> {
  const { page, robot, close } = await open("/mapCreate");
  await button(page, "Create Map").click();
  await button(page, "Save Map").waitFor();
  robot.mapPictures.delay(2_000);
  await pause(6_000);
  const gaps = await page.evaluate(async () => {
    const isShown = (image: HTMLImageElement) =>
      image.src.includes("projected_map") && image.naturalWidth > 0 && image.parentElement!.style.opacity !== "0";
    let missing = 0;
    const end = performance.now() + 8_000;
    while (performance.now() < end) {
      await new Promise(requestAnimationFrame);
      if (![...document.images].some(isShown)) missing++;
    }
    return missing;
  });
  await close();
  return {
    name: "Frames without a map while the robot is mapping and its pictures are slow",
    value: gaps,
    limit: 0,
    unit: "",
  };
}

async function measureTimeout(open: OpenApp): Promise<Measurement> {
  const { page, robot, close } = await open("/(tour)/config");
  robot.answer("request_active_map", undefined);
  await button(page, "Depot").click();
  await page.getByText("Loading...").waitFor();
  const begun = performance.now();
  await page.getByText("Operation Failed!").last().waitFor({ timeout: 60_000 });
  await page.getByText("Loading...").waitFor({ state: "hidden" });
  const value = (performance.now() - begun) / 1_000;
  await close();
  return { name: 'Time until "Loading..." closes if the robot does not answer', value, limit: 31, unit: "s" };
}

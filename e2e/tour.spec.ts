import { expect, type Page } from "@playwright/test";

import { press, toast } from "./steps";
import { test } from "./test";

const showroom = "/RouteRun?mapId=Showroom&id=Walkers%20and%20flyers";
/** A name with all characters that the router could misread. */
const hall = "Hall A/B & 50% #2";

/** The title of a list, which leads back, has the same text as the button that adds to the list. */
const adding = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).first();
const back = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).last();

async function addPoint(page: Page, name: string, x: number) {
  await adding(page, "Add Guide Point").click();
  // The map has to load before it can be tapped.
  await expect(async () => {
    await page.mouse.click(x, 560);
    await expect(page.getByRole("button", { name: "OK" })).toBeEnabled({ timeout: 300 });
  }).toPass();
  await press(page, "OK");
  await page.getByRole("textbox", { name: "Name" }).fill(name);
  await press(page, "Submit");
  await expect(page.getByText(name, { exact: true })).toBeVisible();
}
const start = async (page: Page) => {
  // The button ignores early presses.
  const button = page.getByRole("button", { name: "Start", exact: true });
  await expect(button).not.toHaveCSS("pointer-events", "none");
  await button.click();
};

test("the user maps a hall, adds guide points and a route, and the robot guides a tour", async ({ page, robot }) => {
  robot.change({ tempo: 10 });
  await page.goto("/(tour)");
  await press(page, "SETUP");
  await press(page, "Create New Map");
  await press(page, "Create Map");
  await toast(page, "Mapping Started!");
  // The robot continues its map after the app is reloaded.
  await page.goto("/(tour)/config");
  await press(page, "Create New Map");
  await press(page, "Create Map");
  await press(page, "Save Map");
  await page.getByRole("textbox").fill(hall);
  await press(page, "Submit");
  await toast(page, "Map Saved Successfully!");

  await press(page, hall);
  await toast(page, "Map Activated Successfully");
  await page.getByRole("button", { name: "Manage" }).first().click();
  await addPoint(page, "100% & more", 520);
  await addPoint(page, "a%20b", 620);
  await page.getByRole("button", { name: "Edit" }).last().click();
  await press(page, "OK");
  await expect(page.getByRole("textbox", { name: "Name" })).toHaveValue("a%20b");
  await press(page, "Cancel");
  const angle = page.getByRole("textbox", { name: "Angle" });
  for (const degrees of ["90", "45"]) {
    await angle.click();
    // The app selects the old angle a moment after the click. No person would type before that.
    await expect
      .poll(() => angle.evaluate((box: HTMLInputElement) => box.selectionEnd! - box.selectionStart! - box.value.length))
      .toBe(0);
    await page.keyboard.type(degrees);
    await expect(angle).toHaveValue(degrees);
    await angle.blur();
  }
  await press(page, "OK");
  // The app knows this expression only from the robot.
  await press(page, "Expression");
  await page.getByRole("menuitem", { name: "curious" }).click();
  await press(page, "Submit");
  const edited = () => robot.maps.get(hall)!.tasks[1]!.goals[0]!;
  await expect.poll(() => edited().theta).toBeCloseTo(Math.PI / 4);
  expect(edited().action.actions[0].param).toEqual({ expression: "curious" });
  await back(page, "Add Guide Point").click();

  await page.getByRole("button", { name: "Manage" }).last().click();
  await adding(page, "Add Route").click();
  await page.getByRole("textbox", { name: "Route Name" }).fill("Round #1");
  await page.getByRole("button", { name: "Add", exact: true }).first().click();
  await page.getByRole("button", { name: "Add", exact: true }).click();
  await press(page, "Save Route");
  await expect(page.getByText("Round #1")).toBeVisible();

  await page.goto("/(tour)");
  await press(page, "START");
  await press(page, "Map");
  await page.getByRole("menuitem", { name: hall }).click();
  await press(page, "Select");
  await expect(page.getByText("Route: Round #1")).toBeVisible();
  await press(page, "Confirm Arrival");
  await start(page);
  await expect(page.getByText("Tour complete").or(page.getByText("Search Name"))).toBeVisible();
  await press(page, "OK");
  await expect(page.getByRole("button", { name: "Start", exact: true })).toBeVisible();
});

test("saved guide points and routes open with their data, and are gone after they were deleted", async ({
  page,
  robot,
}) => {
  const museum = "City Museum, floor 1";
  const names = () => robot.maps.get(museum)!.tasks.map(({ description }) => description.task_name);
  const confirm = () => page.getByRole("alertdialog").getByRole("button", { name: "Delete" }).click();
  const row = (name: string, place: number) => page.getByRole("button", { name, exact: true }).nth(place);
  robot.change({ accid: "HU_W84_01_014" });
  await page.goto("/(tour)/config");
  await press(page, museum);
  // The museum has eight guide points: the last marker shows 8, and so does the count below the map.
  await expect(page.getByText("8", { exact: true })).toHaveCount(2);
  await page.getByRole("button", { name: "Manage" }).first().click();
  await row("Details", 1).click();
  await press(page, "Details");
  await expect(page.getByRole("textbox", { name: "Name" })).toHaveValue("Round hall");
  await expect(page.getByRole("textbox", { name: "Voice Broadcast Content" })).toHaveValue("This is Round hall.");
  await press(page, "Close");
  await press(page, "Guide Point List");
  await row("Delete", 0).click();
  await confirm();
  await expect(page.getByText("Foyer")).toBeHidden();
  expect(names()).not.toContain("Foyer");
  await back(page, "Add Guide Point").click();
  await expect(page.getByText("8", { exact: true })).toHaveCount(0);

  await page.getByRole("button", { name: "Manage" }).last().click();
  await row("Details", 1).click();
  await expect(page.getByRole("alertdialog").getByText(/^(Foyer|Round hall|Car of 1921)$/)).toHaveCount(3);
  await press(page, "Cancel");
  await row("Edit", 1).click();
  await expect(page.getByRole("textbox", { name: "Route Name" })).toHaveValue("Short visit");
  // The map is longer than its frame, and has to show the marker of the first guide point.
  await expect(page.getByText("1", { exact: true }).filter({ visible: true }).first()).toBeInViewport({ ratio: 1 });
  await row("Delete", 1).click();
  await press(page, "Save Route");
  // Saving the route has also removed the guide point that was deleted before.
  await row("Details", 1).click();
  await expect(page.getByRole("alertdialog").getByText(/^(Foyer|Round hall|Car of 1921)$/)).toHaveText("Car of 1921");
  await press(page, "Cancel");
  robot.manner("request_delete_task", { delayMs: 1_000 });
  await row("Delete", 0).click();
  await confirm();
  // It is too late to cancel: the robot deletes the route all the same.
  await press(page, "Cancel");
  await expect(page.getByText("Ground floor")).toBeHidden();
  expect(names()).not.toContain("Ground floor");
  await back(page, "Add Route").click();

  await press(page, "Delete");
  await confirm();
  await toast(page, "Map Deleted Successfully");
  expect([...robot.maps.keys()]).not.toContain(museum);
});

test("during a tour, Pause and Stop can be used whatever opens above the page", async ({ page, robot }) => {
  robot.change({ loaded_map_name: "Showroom" });
  await page.goto(showroom);
  await start(page);
  await expect(page.getByText("In Progress")).toBeVisible();
  await press(page, "View image fullscreen");
  await press(page, "Pause");
  await expect.poll(() => robot.state.isPaused).toBe(true);
  await page.getByRole("button", { name: "Close" }).click();
  const resume = page.getByRole("button", { name: "Resume" });
  await expect(resume).not.toHaveCSS("pointer-events", "none");
  await resume.click();
  await expect.poll(() => robot.state.isPaused).toBe(false);

  robot.fault({ display_level: "ERROR", active_faults: [{ name: "Knee" }] });
  robot.promptLowPower();
  await expect(page.getByText("Low Power Mode")).toBeVisible();
  await press(page, "Stop");
  await page.getByRole("alertdialog").getByRole("button", { name: "Stop" }).click();
  await expect.poll(() => robot.state.isNavigating).toBe(false);
  await toast(page, "Task stopped successfully");
  robot.change({ battery: "15" });
  await expect(page.getByText(/connect Zefra to the power source/)).toBeVisible();
});

test("after the user has left a tour, it keeps its stop slider, and no photos can be uploaded", async ({
  page,
  robot,
}) => {
  // The robot has continued this tour while the app was closed.
  robot.change({ loaded_map_name: "Showroom", loaded_task_name: "Hands only", isNavigating: true });
  await page.goto("/(tour)");
  const stop = page.getByRole("slider", { name: "Slide to E-Stop" });
  await expect(stop).toBeVisible();
  robot.change({ loaded_task_name: "", isNavigating: false });
  await expect(stop).toBeHidden();
  await press(page, "START");
  await press(page, "Map");
  await page.getByRole("menuitem", { name: "Showroom" }).click();
  await page.getByRole("button", { name: "Select", exact: true }).first().click();
  await start(page);
  await expect(page.getByText("In Progress")).toBeVisible();
  await press(page, "Back");
  await expect(stop).toBeVisible();
  await press(page, "SETUP");
  await page.getByRole("tab", { name: "VIP Enrollment" }).click();
  await press(page, "Add VIP User");
  await press(page, "Upload Avatar");
  await expect(page.getByText("The robot is running. Please try again after it finishes.")).toBeVisible();
});

test("the album shows the photos of the robot's tours, and opens one of them", async ({ page }) => {
  await page.goto("/(tour)");
  await press(page, "Photo Album");
  const tiles = page.getByRole("button", { name: "View image fullscreen" });
  await expect(tiles).toHaveCount(18);
  await tiles.nth(7).click();
  await press(page, "Close");
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await press(page, "Photo Album");
  await press(page, "Language");
  await expect(page.getByRole("button", { name: "快速开始" })).toBeVisible();
});

import { map } from "../../src/texts/map";
import { tour } from "../../src/texts/tour";
import { type App, fill, type Scene, type Scenes } from "./scene";

const museum = "City Museum, floor 1";
const showroom = { loaded_map_name: "Showroom" };
const on = (route: string, mapId: string, more = "") => `${route}?mapId=${encodeURIComponent(mapId)}${more}`;
const rest = async () => {};
const inShowroom = ({ robot }: App) => robot.change(showroom);

/** Taps the map when its picture has loaded. */
async function tap({ page }: App) {
  await page.waitForTimeout(1_500);
  await page.mouse.click(756, 292);
}
const config = (steps: Scene["steps"], prepare?: Scene["prepare"]): Scene => ({
  route: "(tour)/config",
  steps,
  prepare,
});
const route = on("RouteRun", "Showroom", "&id=Walkers%20and%20flyers");
const start = async ({ press, page }: App) => {
  await page.getByRole("button", { name: /^(Start|开始)$/ }).waitFor();
  await page.waitForTimeout(1_200);
  await press(map.routeRun.bottomBtns.start);
};

export const tourScenes: Scenes = {
  "tour-maps": config(({ press }) => press(/^City Museum/)),
  "tour-maps-none": config(rest, ({ robot }) => robot.maps.clear()),
  "tour-maps-delete": config(({ press }) => press(/^(Delete|删除)$/)),
  "tour-mapping": {
    route: "mapCreate",
    async steps({ press, page }) {
      await press(map.mapCreate.createMap);
      await page.waitForTimeout(8_000);
    },
  },
  "tour-points": { route: on("StationList", museum) },
  "tour-point": { route: on("StationCreate", "Showroom", "&type=add"), prepare: inShowroom, steps: tap },
  "tour-point-form": {
    route: on("StationCreate", "Showroom", "&type=edit&id=The%20first%20walker"),
    prepare: inShowroom,
    async steps(app) {
      await app.press(/^(OK|确认)$/);
      await app.press(map.stationCreate.infoModal.labels.emotion);
    },
  },
  "tour-point-view": {
    route: on("StationCreate", "Showroom", "&type=view&id=The%20first%20walker"),
    prepare: inShowroom,
    steps: ({ press }) => press(/^(Details|查看)$/),
  },
  "tour-point-faults": {
    route: on("StationCreate", "Showroom", "&type=add"),
    async steps(app) {
      await tap(app);
      await app.press(/^(OK|确认)$/);
      await fill(app.page, "A name that is much too long for it");
      await app.press(/^(Submit|提交)$/);
    },
  },
  "tour-routes": { route: on("RouteList", museum) },
  "tour-route": { route: on("RouteCreate", museum, "&type=edit&id=Short%20visit") },
  "tour-route-new": { route: on("RouteCreate", museum, "&type=add") },
  "tour-route-details": {
    route: on("RouteList", museum),
    steps: ({ page }) =>
      page
        .getByRole("button", { name: /^(Details|查看)$/ })
        .first()
        .click(),
  },
  "tour-select": {
    route: "(tour)",
    async steps({ press, page }) {
      await press(tour.index.quickStart);
      await press(tour.selectRouteModal.map);
      await page.getByRole("menuitem", { name: /^City Museum/ }).click();
    },
  },
  "tour-select-none": { route: "(tour)", steps: ({ press }) => press(tour.index.quickStart) },
  "tour-arrive": { route, prepare: ({ robot }) => robot.change({ ...showroom, isLocated: false }) },
  "tour-run": {
    route,
    prepare: ({ robot }) => robot.change({ ...showroom, tempo: 4, battery: "15" }),
    async steps(app) {
      await start(app);
      await app.page.waitForTimeout(9_000);
    },
  },
  "tour-run-full": {
    route,
    prepare: ({ robot }) => robot.change({ ...showroom, tempo: 4 }),
    async steps(app) {
      await start(app);
      await app.press(/^(View image fullscreen|全屏查看图片)$/);
      await app.page.waitForTimeout(3_000);
    },
  },
  "tour-finished": {
    route,
    prepare: ({ robot }) => robot.change({ ...showroom, tempo: 40 }),
    async steps(app) {
      await start(app);
      await app.page.getByText(/^(Search Name|路线名称)$/).waitFor();
    },
  },
};

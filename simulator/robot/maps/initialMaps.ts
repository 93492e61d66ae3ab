import type { Data } from "../parts/part";
import { type Floor, originOf, readFloorPlan, RESOLUTION } from "./floor";

/** A guide point, or a route through several of them. */
export type GuideTask = { description: { task_name: string; task_description: string }; goals: Data[] };
/** See `originOf` for the origin. */
type RobotMap = { floor: Floor; origin: [x: number, y: number]; tasks: GuideTask[] };

/** A position in squares of the floor, and the heading in degrees clockwise from the top. */
type Spot = readonly [name: string, x: number, y: number, turn: number];

function waypoint([name, x, y, turn]: Spot, { floor, origin }: Omit<RobotMap, "tasks">): GuideTask {
  const theta = Math.atan2(Math.cos((turn * Math.PI) / 180), Math.sin((turn * Math.PI) / 180));
  const actions = [
    { name: "set_expression", uuid: `${name}-1`, param: { expression: "happy" } },
    { name: "tts", uuid: `${name}-2`, param: { content: `This is ${name}.`, block: "是" } },
    { name: "go_next", uuid: `${name}-3`, param: {} },
  ];
  const place = { x: origin[0] + x * RESOLUTION, y: origin[1] + (floor.height - 1 - y) * RESOLUTION, z: 0 };
  const heading = { theta, qw: Math.cos(theta / 2), qx: 0, qy: 0, qz: Math.sin(theta / 2) };
  return {
    description: { task_name: name, task_description: "waypoint" },
    goals: [{ id: 0, name, action: { actions }, content: "", prompt: "", ...place, ...heading }],
  };
}

const route = (name: string, points: GuideTask[]): GuideTask => ({
  description: { task_name: name, task_description: "route" },
  goals: points.map(({ description, goals: [goal] }, id) => ({ description, ...goal, id })),
});

/** The robot counts from the first spot, where its tours start. */
function mapOf(floor: Floor, spots: readonly Spot[], routes: Record<string, number[]> = {}): RobotMap {
  const [, x, y] = spots[0] ?? ["", floor.width / 2, floor.height / 2];
  const map = { floor, origin: originOf(floor, [x, y]) };
  const points = spots.map((spot) => waypoint(spot, map));
  const ways = Object.entries(routes).map(([name, order]) =>
    route(
      name,
      order.map((i) => points[i - 1]!),
    ),
  );
  return { ...map, tasks: [...points, ...ways] };
}

export function initialMaps() {
  const museum = readFloorPlan("museum");
  const showroom = readFloorPlan("showroom");
  const museumMap = mapOf(
    museum,
    [
      ["Foyer", 313.2, 346, 0],
      ["Round hall", 309.3, 182, 0],
      ["Clockwork", 116, 126, 270],
      ["Old masters", 112.6, 240, 180],
      ["Cloakroom", 181.4, 330, 270],
      ["Car of 1921", 492.8, 160, 20],
      ["Café", 496, 312, 0],
      ["Mirrors", 430, 101, 90],
    ],
    { "Ground floor": [1, 2, 3, 4, 5, 6, 7, 8], "Short visit": [1, 2, 6], "Café & cloakroom 100%": [5, 7] },
  );
  const showroomMap = mapOf(
    showroom,
    [
      ["Welcome desk", 382.1, 320.8, 330],
      ["Workshop", 261, 264.9, 270],
      ["Small hands", 263.3, 112.9, 300],
      ["Wheels or legs?", 376.4, 112.7, 0],
      ["The first walker", 479.3, 114.3, 0],
      ["Hands that feel", 591.3, 118.1, 0],
      ["The glider", 746.3, 120.5, 45],
      ["Balance", 749.4, 238.6, 90],
      ["Voices", 593.4, 236.1, 0],
      ["What comes next", 427.5, 233.5, 20],
    ],
    { "Walkers and flyers": [1, 2, 3, 4, 5, 6, 7, 8, 9, 10], "Hands only": [3, 6] },
  );
  return new Map<string, RobotMap>([
    ["City Museum, floor 1", museumMap],
    ["Showroom", showroomMap],
    ["Winter exhibition", mapOf(museum, [])],
    ["Garden hall + café", mapOf(showroom, [])],
    ["office_west_20261214", mapOf(museum, [])],
    ["Depot", mapOf(showroom, [])],
  ]);
}

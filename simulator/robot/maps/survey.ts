import { type Floor, readFloorPlan, UNKNOWN, WALL } from "./floor";

/** The robot's path through the showroom, in squares. */
const way = [
  [380, 340], [380, 300], [270, 280], [270, 190], [210, 148], [125, 108], [60, 110], [125, 108], [270, 150], [270, 110],
  [430, 110], [530, 112], [660, 112], [760, 60], [850, 60], [850, 180], [760, 160], [660, 162], [530, 162], [420, 166],
  [420, 232], [530, 232], [660, 232], [750, 240], [850, 240], [850, 330], [760, 290], [640, 286], [540, 284], [440, 300],
  [300, 300], [200, 240], [90, 240], [90, 310], [200, 310],
] as const; // prettier-ignore

export const surveyStart = way[0];

/** A scan looks in this number of directions, and this number of squares far. */
const RAYS = 720;
const SIGHT = 260;
/** The distance between two scans in squares, and the time that the robot takes for it. */
const STRIDE = 16;
const STRIDE_MS = 400;

/** The places from which the robot scans its surroundings. */
const scans = way.slice(1).flatMap(([x, y], i) => {
  const [fromX, fromY] = way[i]!;
  const strides = Math.ceil(Math.hypot(x - fromX, y - fromY) / STRIDE);
  return Array.from({ length: strides }, (_, k) => [
    fromX + ((x - fromX) * k) / strides,
    fromY + ((y - fromY) * k) / strides,
  ]);
});

/** Maps the showroom in real time. The returned function returns the part that the robot has seen by now. */
export function createSurvey() {
  const floor = readFloorPlan("showroom");
  const seen: Floor = { ...floor, squares: new Uint8Array(floor.squares.length).fill(UNKNOWN) };
  const start = Date.now();
  let done = 0;

  function scanFrom(fromX: number, fromY: number) {
    for (let ray = 0; ray < RAYS; ray++) {
      const turn = (ray / RAYS) * 2 * Math.PI;
      for (let far = 0; far < SIGHT; far += 0.7) {
        const x = Math.floor(fromX + Math.cos(turn) * far);
        const y = Math.floor(fromY + Math.sin(turn) * far);
        if (x < 0 || y < 0 || x >= floor.width || y >= floor.height) break;
        const square = floor.squares[y * floor.width + x]!;
        seen.squares[y * floor.width + x] = square;
        if (square === WALL || square === UNKNOWN) break;
      }
    }
  }
  return function mapByNow() {
    const due = Math.min(scans.length, 1 + Math.floor((Date.now() - start) / STRIDE_MS));
    for (; done < due; done++) scanFrom(scans[done]![0]!, scans[done]![1]!);
    return seen;
  };
}

import { globe, exhibitOnStand, vase } from "../exhibits";
import { poses } from "../figure/poses";
import { robot } from "../figure/robot";
import { drawScene } from "../figure/scene";
import { sheet, softLight } from "../paint";
import type { Picture, Pictures } from "../picture";

const rooms = [
  ["#8B8174", "#4A4038"],
  ["#54707A", "#2A3438"],
  ["#5C6F92", "#2C3342"],
  ["#7C6478", "#3A2F3A"],
  ["#A08B6C", "#54453A"],
  ["#5F7A68", "#2E3A34"],
] as const;
const paints = ["#C9784E", "#D8B45C", "#6FA3C4", "#B9C4A0", "#C77F8A", "#8E86C9"];
const visitors = [
  poses.wave,
  { ...poses.stand, headTurn: 14, elbow: 22 },
  poses.waveLeft,
  { ...poses.stand, armOutL: 40, elbowL: 60, headTurn: -10 },
  { ...poses.stand, headTilt: 8, waistTilt: 3 },
];

/** A photo from a robot's tour: visitors, exhibits, and sometimes another robot. No two photos are the same. */
function photo(number: number): Picture {
  const draw = () => {
    let seed = number * 7919 + 13;
    const pick = (count: number) => (seed = (seed * 48271) % 2147483647) % count;
    const [wall, ground] = rooms[(number * 5) % rooms.length]!;
    const isClose = number % 4 === 1;
    const horizon = isClose ? 132 : 104;
    const view = {
      scale: isClose ? 118 : 62 + pick(16),
      yaw: -16 + pick(32),
      pitch: 5,
      look: [0, isClose ? 1.15 : 0.78, 0],
      x: 120,
      y: isClose ? 76 : 74,
    } as const;
    const paint = () => paints[pick(paints.length)]!;
    const painting = (x: number, y: number, width: number, height: number) =>
      `<rect x="${x - 2}" y="${y - 2}" width="${width + 4}" height="${height + 4}" fill="#2A211D"/>${sheet(
        [x, y, width, height],
        [
          [0, paint()],
          [0.6, paint()],
          [1, paint()],
        ],
        [0, 0],
        [1, 1],
      )}`;
    const people = Array.from({ length: 1 + pick(isClose ? 2 : 3) }, (_, i) =>
      robot("mannequin", visitors[pick(visitors.length)]!, {
        at: [-0.62 + i * 0.52 + (isClose ? 0.1 : 0), -0.1 - pick(3) * 0.12],
      }),
    );
    const guide = robot("pemko", number % 2 ? poses.waveLeft : poses.wave, { mood: "happy", at: [0.62, 0.1] });
    return [
      `<rect width="240" height="${horizon}" fill="${wall}"/>`,
      softLight([60 + pick(120), 20], 150, "#FFF3DC", 0.5),
      painting(14 + pick(12), 18, 36, 44),
      painting(88 + pick(10), 14, 58, 38),
      painting(186 + pick(8), 20, 32, 40),
      sheet(
        [0, horizon, 240, 135 - horizon],
        [
          [0, ground],
          [1, "#14110F"],
        ],
      ),
      drawScene(
        view,
        isClose ? [] : exhibitOnStand(1.25, -0.6, 0.72, number % 3 ? vase : globe),
        ...people,
        number % 3 === 2 ? [] : guide,
      ),
      sheet(
        [0, 0, 240, 135],
        [
          [0, "#0A0B0F", 0.05],
          [1, "#0A0B0F", 0.25],
        ],
      ),
    ].join("");
  };
  // The density is high because the app also shows the photos in full screen.
  return { width: 240, height: 135, density: 4, draw };
}

export const photos: Pictures = Object.fromEntries(
  Array.from({ length: 18 }, (_, i) => [`photo-${i + 1}`, photo(i + 1)]),
);

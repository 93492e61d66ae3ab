import { robot } from "../../pictures/figure/robot";
import { drawScene } from "../../pictures/figure/scene";
import { growth } from "../../pictures/framing";
import { arc, gradient, sheet, softLight, stroke } from "../../pictures/paint";
import { lessonVideos } from "../lessonVideos";
import { officialWorksOf } from "../officialWorks";
import { between, dances, type Move, type VideoName } from "./moves";

const [width, height] = [736, 414];
export const FRAMES_A_SECOND = 12;
const BEATS_A_SECOND = 2;
/** How many metres fit into the height of a video. */
const METRES_HIGH = 2.2;
const ground = height * 0.9;

const lights: Record<VideoName, readonly [back: string, top: string]> = {
  disco: ["#7A4BD6", "#4F7BE0"],
  groove: ["#2F6FC4", "#7CC0FF"],
  "tai-chi": ["#56678A", "#93A9D6"],
  "kung-fu": ["#B5683A", "#D9A26A"],
  cheer: ["#1F8F86", "#7CC0FF"],
  wave: ["#56678A", "#93A9D6"],
  bow: ["#A34A78", "#8B7BE8"],
  "pemko-disco": ["#A34A78", "#8B7BE8"],
  "pemko-groove": ["#1F8F86", "#7CC0FF"],
  "pemko-wave": ["#2F6FC4", "#7CC0FF"],
  "first-step": ["#56678A", "#93A9D6"],
  "pemko-first-step": ["#2F6FC4", "#7CC0FF"],
};

const works = ["HU_Q", "HU_W"].map(officialWorksOf).flatMap(({ dances, motions }) => [...dances, ...motions]);
const framesOf = (moves: Move[]) =>
  (moves.reduce((sum, { beats }) => sum + beats, 0) / BEATS_A_SECOND) * FRAMES_A_SECOND;

/** Each video is as long as the work or lesson that it shows. Its moves are repeated after `frames`. */
export const videos = (Object.entries(dances) as [VideoName, Move[]][]).map(([name, moves]) => {
  const lesson = lessonVideos[name];
  return {
    name,
    seconds: (lesson ?? works.find(({ video }) => video === name)!).seconds,
    song: lesson?.song,
    frames: framesOf(moves),
    /** The frame in which the robot has reached its first pose. Lessons have no poster, but covers of their own. */
    posterFrame: lesson ? -1 : framesOf(moves.slice(0, 1)) - 1,
  };
});

/** The empty stage, lit from behind. */
export function stageOf(video: VideoName) {
  const [back, top] = lights[video];
  const middle = width / 2;
  const wall = [
    [0, "#10131B"],
    [0.55, "#1B2130"],
    [1, "#0D0F15"],
  ] as const;
  const floor = [
    [0, "#1C2130"],
    [1, "#08090D"],
  ] as const;
  const beam = (from: number, to: number) => {
    const paint = gradient(
      [from, 0],
      [to, ground],
      [
        [0, top, 0.4],
        [1, top, 0],
      ],
    );
    return `${paint.definition}<path d="M${from - 3} 0H${from + 3}L${to + 70} ${ground}H${to - 70}Z" fill="${paint.url}"/>`;
  };
  const ring = arc([middle, height * 0.47], height * 0.4, 0, 359.9);
  return svg(
    sheet([0, 0, width, ground], wall),
    softLight([middle, height * 0.46], height * 1.1, back, 0.8),
    beam(middle - width * 0.34, middle - width * 0.1),
    beam(middle + width * 0.36, middle + width * 0.12),
    stroke(ring, { colour: "#FFFFFF", width: 2, opacity: 0.18 }),
    sheet([0, ground, width, height - ground], floor),
    `<g transform="translate(${middle} ${ground}) scale(1 0.16)">${softLight([0, 0], height * 0.95, back, 0.8)}</g>`,
  );
}

/** The robot in one frame of the video, without the stage. */
export function figureAt(video: VideoName, frame: number) {
  const line = video.startsWith("pemko") ? "pemko" : "zefra";
  const { pose, lift } = poseAt(dances[video], (frame / FRAMES_A_SECOND) * BEATS_A_SECOND);
  const view = { yaw: -12, pitch: 3, scale: (height / METRES_HIGH) * growth[line], look: [0, 0, 0] as const };
  return svg(drawScene({ ...view, x: width / 2, y: ground }, robot(line, pose, { mood: "happy", lift })));
}

function poseAt(moves: Move[], beat: number) {
  const length = moves.reduce((sum, { beats }) => sum + beats, 0);
  let start = 0;
  for (const [i, { pose, beats, lift = 0 }] of moves.entries()) {
    const share = ((beat % length) - start) / beats;
    start += beats;
    if (share >= 1) continue;
    // The robot reaches the pose quickly, and then holds it for a moment.
    const way = Math.min(1, share * 1.25);
    const eased = way * way * (3 - 2 * way);
    return { pose: between(moves.at(i - 1)!.pose, pose, eased), lift: lift * Math.sin(Math.PI * share) };
  }
  throw new Error("A video without moves");
}

const svg = (...content: string[]) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content.join("")}</svg>`;

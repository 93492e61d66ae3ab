import { writeMotion } from "../../motion";
import type { Records } from "../accountRecords";
import { mediaFile, textFile } from "./media";
import type { Files } from "./storage";
import type { Kind, Works } from "./works";

/** A clip on the action track: the robot's action, and the video that shows it. */
type Clip = { action: string; label: string; video: string; seconds: number };
type Song = { file: string; from: number; to: number; seconds: number };

const bright = { file: "bright_morning.mp3", seconds: 16 };
const night = { file: "night_drive.mp3", seconds: 12 };

/** A choreography as the editor exports it: its clips, its songs, and the description of both. */
function choreography(clips: Clip[], songs: Song[] = []): Files {
  const material = {
    version: 1,
    actionNames: clips.map(({ action }) => action),
    video: clips.map(({ action, label, seconds }) => ({
      file: `${action}.mp4`,
      displayLabel: label,
      timelineDurationSec: seconds,
    })),
    audio: songs.map(({ file, from, to, seconds }) => ({
      file,
      displayLabel: file.replace(".mp3", ""),
      timelineDurationSec: to - from,
      clipStartSec: from,
      clipEndSec: to,
      sourceDurationSec: seconds,
    })),
  };
  return new Map([
    ...clips.map(({ action, video }) => [`${action}.mp4`, mediaFile(`videos/${video}.mp4`)] as const),
    ...songs.map(({ file }) => [file, mediaFile(`songs/${file}`)] as const),
    ["source_material.txt", textFile("source_material.txt", `${JSON.stringify(material)}\n`)],
  ]);
}

/** A motion that was made from a video of a person. */
const imitation = (name: string, video: string, seconds: number): Files =>
  new Map([
    ...choreography([{ action: name, label: name, video, seconds }]),
    ["action.txt", textFile("action.txt", writeMotion(seconds))],
  ]);
const teaching = (seconds: number): Files =>
  new Map([["temp_teach.csv", textFile("temp_teach.csv", writeMotion(seconds))]]);

type Row = [kind: Kind, name: string, seconds: number | undefined, day: number, files: Files];

const zefra: Row[] = [
  [
    "choreography",
    "Summer-Party",
    24,
    20,
    choreography(
      [
        { action: "disco_fever", label: "Disco Fever", video: "disco", seconds: 16 },
        { action: "HelloAll", label: "HelloAll", video: "wave", seconds: 4 },
        { action: "bow", label: "Take a Bow", video: "bow", seconds: 4 },
      ],
      [
        { ...bright, from: 2, to: 14 },
        { ...night, from: 0, to: 12 },
      ],
    ),
  ],
  [
    "choreography",
    "Lilys-Birthday",
    8,
    28,
    choreography(
      [{ action: "cheer_squad", label: "Cheer Squad", video: "cheer", seconds: 8 }],
      [{ ...bright, from: 0, to: 8 }],
    ),
  ],
  // An older app has stored this work without a duration.
  [
    "choreography",
    "橱窗周末表演",
    undefined,
    12,
    choreography([{ action: "tai_chi", label: "二十四式太极拳", video: "tai-chi", seconds: 16 }]),
  ],
  ["video_imitation", "HelloAll", 4, 19, imitation("HelloAll", "wave", 4)],
  ["video_imitation", "谢幕", 4, 22, imitation("谢幕", "bow", 4)],
  ["manual_teach", "PourTea", 12, 21, teaching(12)],
  ["manual_teach", "击掌", undefined, 24, teaching(5)],
];
/** So many works that a list can't show all of them at once. */
const daily = Array.from({ length: 14 }, (_, i): Row => {
  const [action, label, video] = i % 2 ? (["bow", "Take a Bow", "bow"] as const) : (["wave", "Wave", "wave"] as const);
  return ["choreography", `Warm-up-${14 - i}`, 4, 11 - i, choreography([{ action, label, video, seconds: 4 }])];
});
const pemko: Row[] = [
  [
    "choreography",
    "Party-Starter",
    16,
    26,
    choreography(
      [
        { action: "little_disco", label: "Little Disco", video: "pemko-disco", seconds: 8 },
        { action: "bounce", label: "Bounce Along", video: "pemko-groove", seconds: 8 },
      ],
      [{ ...bright, from: 0, to: 16 }],
    ),
  ],
];

/** Adds the works that the test user starts with, for one type of robot of each product line. */
export function addTestWorks({ accounts }: Records, { all }: Works) {
  const [owner] = accounts;
  if (!owner) return;
  for (const [robotType, rows] of Object.entries({ HU_Q73_01: [...zefra, ...daily], HU_W84_01: pemko })) {
    for (const [kind, name, duration, day, files] of rows) {
      const modifiedAt = new Date(Date.UTC(2026, 11, day, 10)).toISOString();
      all.add({ owner, robotType, kind, name, displayName: name, duration, modifiedAt, files: new Map(files) });
    }
  }
}

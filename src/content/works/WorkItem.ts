import type { ImageSourcePropType } from "react-native";

import type { StoredFiles } from "../storedFiles";

/** Where a work comes from. This also decides how the robot performs it. */
export type WorkSource = "official" | "official_action" | "choreography" | "video_imitation" | "manual_teach";

/** A part of a sound file, in seconds. The clips of a work play one after the other, from its start. */
export type MusicClip = { uri: string; clipStart: number; clipEnd: number };

/** A work, as lists, previews and runs use it. */
export type WorkItem = {
  /** Identifies the work in a list: `source` and `id`, joined by a hyphen. */
  key: string;
  /** For an official work, the id by which the robot knows it. For the user's works, the name. */
  id: string;
  source: WorkSource;
  name: string;
  /** For example "03:25". Empty if the length is unknown. */
  duration: string;
  posterUri?: string;
  /** A picture that is packaged with the app. It is used instead of `posterUri`. */
  posterLocal?: ImageSourcePropType;
  videoUri?: string;
  /** All videos in play order, if there are several. */
  videoUriList?: string[];
  /** A video that is packaged with the app. */
  videoLocal?: number;
  musicClips?: MusicClip[];
  /**
   * The work's files in the cloud, as long as its description has not been read. The description is one of these
   * files, and names the videos and the music. `useWorkPreview` reads the description.
   */
  undescribedFiles?: StoredFiles;
  /** The name by which the robot knows a dance. */
  rcMapping?: string;
  /** The name by which the robot knows an action. */
  motionNameEn?: string;
  /** The work's name on the content server. */
  danceName?: string;
  actionTxtUrl?: string;
  teachTempFileUrl?: string;
  /** "hard" marks a work during which the robot may fall. */
  difficulty?: string;
  /** The risks of a hard work. */
  tags?: string[];
  /** The free space that a hard work needs, in metres. */
  safetyDistance?: number;
};

export const workKeyOf = (source: WorkSource, id: string) => `${source}-${id}`;

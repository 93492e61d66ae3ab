import type { ImageSourcePropType } from "react-native";

import type { Description } from "./description";

/** Where a work comes from, which also decides how it runs. */
export type WorkSource = "official" | "official_action" | "choreography" | "video_imitation" | "manual_teach";

/** A stretch of a sound file, in seconds. A work's clips play one after the other from its beginning. */
export type MusicClip = { uri: string; clipStart: number; clipEnd: number };

/** One work as lists, previews and runs see it. */
export type WorkItem = {
  /** `source` and `id`, joined by a hyphen: which work of a list it is. */
  key: string;
  /** The robot's for official works, the work's name for those of the user. */
  id: string;
  source: WorkSource;
  name: string;
  /** "03:25", or empty. */
  duration: string;
  posterUri?: string;
  /** Packaged with the app, and preferred. */
  posterLocal?: ImageSourcePropType;
  videoUri?: string;
  /** All videos in play order, when there are several. */
  videoUriList?: string[];
  /** Packaged with the app. */
  videoLocal?: number;
  musicClips?: MusicClip[];
  /** Not read yet: it names the films and the music. See `useDescribed`. */
  description?: Description;
  /** The dance that the robot runs. */
  rcMapping?: string;
  /** The motion that the robot runs. */
  motionNameEn?: string;
  /** The work's name on the content server. */
  danceName?: string;
  actionTxtUrl?: string;
  teachTempFileUrl?: string;
  /** "hard" marks a work that may end in a fall. */
  difficulty?: string;
  /** What is dangerous about a hard one. */
  tags?: string[];
  /** Metres of free space that a hard one needs. */
  safetyDistance?: number;
};

export const keyOf = (source: WorkSource, id: string) => `${source}-${id}`;

import { lengthOfMotion } from "../../motion";
import { type Body, done, type Part, refused } from "./part";
import type { Stage } from "./performance";
import type { Move } from "./posture";
import type { Files } from "./works";

/** Motions that are taught by hand, and played back in the same mode. */
export const createTeaching = ({ state }: Body, stage: Stage, move: Move, files: Files): Part => ({
  commands: {
    /** Answered at once; it takes `postureMs` until it reports "Teaching". */
    request_enter_teaching() {
      if (state.robot_status === "Teaching") return done;
      const refusal = stage.refusal();
      if (!refusal) void move("IkStand", "Teaching");
      return refusal ?? done;
    },
    /** Answered at the motion's end. */
    request_playback_trajectory({ filename }) {
      const seconds = lengthOfMotion(files.get(`/imptdata/teaching_playback/${filename}`)?.toString() ?? "");
      const refusal = stage.refusal(["Teaching"]);
      if (refusal) return refusal;
      return seconds ? stage.perform("Teaching", seconds) : refused(`No recording ${filename}`);
    },
    request_stop_teaching: () =>
      state.robot_status === "Teaching" ? move("IkStand", "Walk") : refused("Not in teaching mode"),
  },
});

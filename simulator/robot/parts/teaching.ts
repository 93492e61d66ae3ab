import { lengthOfMotion, naturalStance, poseAt, writePoses } from "../../motion";
import { type Body, done, type Part, refused } from "./part";
import type { Performer } from "./performer";
import type { Move } from "./posture";
import type { Files } from "./works";

export const teachingState = {
  /** Whether the robot leaves the teaching mode by itself at the end of a recording. */
  leavesTeaching: false,
};

const addressOf = (filename: unknown) => `/imptdata/teaching_playback/${filename}`;

/** Motions that are taught by hand, and played back in the same mode. */
export function createTeaching({ state }: Body, performer: Performer, move: Move, files: Files): Part {
  /** The recorded poses. Only set while the robot records. */
  let keyframes: string[][] | undefined;
  const isTeaching = () => state.robot_status === "Teaching";
  const refusal = () => performer.refusal(isTeaching() ? ["Teaching"] : undefined);

  return {
    commands: {
      /** The robot answers when it is in teaching mode. */
      async request_start_teaching() {
        const reason = refusal();
        if (reason) return reason;
        const arrival = isTeaching() ? done : await move("IkStand", "Teaching");
        if (isTeaching()) keyframes = [];
        return arrival;
      },
      request_record_keyframe() {
        if (!keyframes || !isTeaching()) return refused("Nothing is being recorded");
        keyframes.push(poseAt(keyframes.length + 0.3));
        return done;
      },
      /** The first and the last time belong to the natural stance, which is not a keyframe. */
      request_end_recording({ filename, time }) {
        if (!keyframes || !isTeaching()) return refused("Nothing is being recorded");
        const seconds = Array.isArray(time) ? time.map(Number) : [];
        if (seconds.length < 2 || seconds.some((second, i) => !(second >= (seconds[i - 1] ?? 0))))
          return refused("The times are in disorder");
        const poses = [naturalStance, ...keyframes];
        const moments = seconds.map((second, i): [number, string[]] => [
          second,
          (i < seconds.length - 1 && poses[i]) || naturalStance,
        ]);
        files.set(addressOf(filename), Buffer.from(writePoses(moments)));
        keyframes = undefined;
        if (state.leavesTeaching) void move("IkStand", "Walk");
        return done;
      },
      /** The robot answers when it is in teaching mode. */
      request_enter_teaching() {
        if (isTeaching()) return done;
        const reason = refusal();
        if (reason) return reason;
        keyframes = undefined;
        return move("IkStand", "Teaching");
      },
      /** The robot answers at the end of the motion. */
      request_playback_trajectory({ filename }) {
        const seconds = lengthOfMotion(files.get(addressOf(filename))?.toString() ?? "");
        const reason = performer.refusal(["Teaching"]);
        if (reason) return reason;
        return seconds ? performer.perform("Teaching", seconds) : refused(`No recording ${filename}`);
      },
      request_stop_teaching: () => (isTeaching() ? move("IkStand", "Walk") : refused("Not in teaching mode")),
    },
  };
}

import { lengthOfMotion } from "../../motion";
import { officialWorksOf } from "../../officialWorks";
import { type Body, type Commands, done, refused } from "./part";
import type { Performer } from "./performer";
import type { Move } from "./posture";

/** The files of the file server, by their addresses. */
export type Files = Map<string, Buffer>;

/**
 * Dances, actions and imitations. The robot performs only those that are in its own lists, or that were uploaded to it.
 */
export function createWorks({ state, change }: Body, performer: Performer, move: Move, files: Files) {
  const held = (kind: "dances" | "motions") =>
    officialWorksOf(state.accid)[kind].filter(({ onlyAt }) => onlyAt !== "cloud");
  const motionAt = (path: string) => lengthOfMotion(files.get(`/imptdata/${path}/action.txt`)?.toString() ?? "");
  const lengthOf = (name: string) =>
    [...held("dances"), ...held("motions")].find((work) => work.name === name)?.seconds ??
    motionAt(`video_mimic_list/${name}`);

  return {
    commands: {
      request_get_dance_list: () => ({
        ...done,
        dances: held("dances").map(({ name }, i) => ({ id: i + 1, rc_mapping: name })),
      }),
      request_get_atomic_motion_list: () => ({
        ...done,
        motion_list: held("motions").map(({ name }, i) => ({ motion_index: i + 1, motion_name_en: name })),
      }),
      request_get_action_library_status: () => ({
        ...done,
        action_library_state: performer.isRunning() ? "running" : "idle",
        action_library_mode: state.robot_status === "Menu" ? "action_library" : "",
      }),

      /** 1 enters the mode for dances. 0 returns to walking, even during a performance. */
      request_set_motion_engine({ mode }) {
        const refusal = mode ? performer.refusal() : undefined;
        if (refusal) return refusal;
        if (mode) change({ robot_status: "Menu", current_state: "Menu" });
        else if (state.robot_status === "Menu") change({ robot_status: "Walk" });
        return done;
      },
      /** Performs a dance or an action. The robot answers at its end. */
      request_dance({ name }) {
        const seconds = [...held("dances"), ...held("motions")].find((work) => work.name === name)?.seconds;
        return (
          performer.refusal(["Menu"]) ?? (seconds ? performer.perform("Menu", seconds) : refused(`No dance ${name}`))
        );
      },
      /** Performs several actions, one after the other. The robot answers at the end of the last one. */
      request_action_sync({ name, music }) {
        const actions = String(name).split(",");
        const songs = String(music || "")
          .split(",")
          .filter(Boolean);
        const missing = [
          ...actions.filter((action) => !lengthOf(action)),
          ...songs.filter((song) => !files.has(`/imptdata/speech_playback/${song}`)),
        ];
        const refusal = performer.refusal();
        if (refusal) return refusal;
        if (missing.length) return refused(`Not found: ${missing.join()}`);
        let seconds = 0;
        for (const action of actions) seconds += lengthOf(action) ?? 0;
        return performer.perform("Menu", seconds);
      },
      /**
       * The robot answers at once. Its state shows the end of the imitation. The robot stays in this mode until it is
       * told to walk.
       */
      request_enter_videomimic() {
        const seconds = motionAt("video_mimic_sequence");
        const refusal = performer.refusal();
        if (refusal || !seconds) return refusal ?? refused("No action file");
        void performer.perform("VideoMimic", seconds);
        return done;
      },

      /** After an interrupted imitation, the robot returns to walking by itself. */
      request_interrupt_action_joystick() {
        const isImitating = performer.isRunning() && state.current_state === "VideoMimic";
        performer.interrupt();
        if (isImitating) void move("IkStand", "Walk");
        return done;
      },
    } satisfies Commands,
  };
}

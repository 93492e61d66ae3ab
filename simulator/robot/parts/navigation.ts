import { pause } from "../../pause";
import type { GuideTask } from "../maps/initialMaps";
import { type Body, type Data, done, type Part } from "./part";

export const navigationState = {
  /** The ids of the goals that the robot has passed. Those of the previous run stay until the robot sets off again. */
  passed: [] as number[],
  /** The robot's position on its map, in metres and radians. */
  pose: { x: 0, y: 0, yaw: Math.PI / 2 },
  isNavigating: false,
  isPaused: false,
  interact_guidance_mode: false,
  loadRouteMs: 1_000,
};

/** The time from the start of a run to the first step. */
const SET_OFF_MS = 1_200;
/** How long the robot stays at a guide point. */
const STAY_MS = 2_000;
const TICK_MS = 100;
const METRES_A_SECOND = 0.8;
/** The numbers by which the robot reports what it is doing. */
const stages = { withoutMap: 0, mapping: 1, lost: 2, ready: 3, navigating: 4 };
const standing = { x: 0, y: 0, yaw: 0 };
const fail = (result: string) => ({ result: `fail_${result}` });

/** Walks routes in real time. A stop does not end the run: once the robot stands again, it continues to walk. */
export function createNavigation({ state, change }: Body, routeNow: () => GuideTask | undefined): Part {
  let run: symbol | undefined;

  function end() {
    run = undefined;
    change({ isNavigating: false, isPaused: false, velocity: standing });
  }
  async function walk(goals: Data[], thisRun: symbol) {
    const isOn = () => run === thisRun && state.isNavigating;
    /** Waits, but counts only the time in which the robot can walk. */
    const spend = async (ms: number) => {
      for (let left = ms / state.tempo; left > 0 && isOn(); left -= canWalk() ? TICK_MS : 0) await pause(TICK_MS);
    };
    const canWalk = () => !state.isPaused && state.robot_status === "Walk";
    await spend(SET_OFF_MS);
    if (isOn()) change({ passed: [] });
    for (const { id, x, y, theta } of goals) {
      while (isOn()) {
        await pause(TICK_MS);
        if (!isOn()) return;
        if (!canWalk()) {
          state.velocity = standing;
          continue;
        }
        const [across, up] = [x - state.pose.x, y - state.pose.y];
        const far = Math.hypot(across, up);
        const stride = METRES_A_SECOND * state.tempo * (TICK_MS / 1_000);
        if (far <= stride) break;
        const yaw = Math.atan2(up, across);
        state.pose = { x: state.pose.x + Math.cos(yaw) * stride, y: state.pose.y + Math.sin(yaw) * stride, yaw };
        state.velocity = { x: METRES_A_SECOND, y: 0, yaw: 0 };
      }
      if (!isOn()) return;
      change({ pose: { x, y, yaw: theta }, velocity: standing });
      await spend(STAY_MS);
      if (isOn()) change({ passed: [...state.passed, id] });
    }
    if (isOn()) end();
  }

  function stage() {
    if (state.isMapping) return stages.mapping;
    if (state.isNavigating) return stages.navigating;
    if (!state.loaded_map_name) return stages.withoutMap;
    return state.isLocated ? stages.ready : stages.lost;
  }

  return {
    commands: {
      request_system_status: () => ({
        ...done,
        loaded_map_name: state.loaded_map_name,
        loaded_task_name: state.loaded_task_name,
        interact_guidance_mode: state.interact_guidance_mode,
        passed: state.passed,
        process_status: stage(),
      }),
      request_get_localization_status: () => ({ ...done, ...(state.isLocated ? state.pose : {}) }),
      async request_set_auto_relocation() {
        if (!state.loaded_map_name) return fail("no_map");
        await pause(1_000);
        change({ isLocated: true });
        return done;
      },
      async request_load_task({ task_name }) {
        if (!state.isLocated) return fail("not_located");
        if (state.isNavigating) return fail("navigating");
        await pause(state.loadRouteMs);
        change({ loaded_task_name: task_name });
        if (routeNow()) return done;
        change({ loaded_task_name: "" });
        return fail("no_task");
      },

      request_start_task({ target_goal_id }) {
        const goals = routeNow()?.goals.slice(target_goal_id);
        if (!goals?.length || !state.isLocated) return fail("no_task");
        if (state.robot_status !== "Walk") return fail("invalid_mode");
        run = Symbol();
        change({ isNavigating: true, isPaused: false });
        void walk(goals, run);
        return done;
      },
      request_pause_task() {
        if (!state.isNavigating) return fail("not_navigating");
        change({ isPaused: true, velocity: standing });
        return done;
      },
      request_continue_task() {
        if (!state.isNavigating) return fail("not_navigating");
        change({ isPaused: false });
        return done;
      },
      request_canncel_navi() {
        end();
        return done;
      },
      /** This command also unloads the map. */
      request_stop_navi() {
        end();
        change({ loaded_map_name: "", loaded_task_name: "", isLocated: false });
        return done;
      },
      request_set_interact_guidance_mode({ enable }) {
        change({ interact_guidance_mode: enable });
        return done;
      },
      request_set_control_mode: () => done,
      request_action_list: () => ({
        ...done,
        actions: {
          set_expression: {
            detail: { param: { expression: { options: ["smile", "happy", "blink", "surprise", "wink", "curious"] } } },
          },
        },
      }),
    },
  };
}

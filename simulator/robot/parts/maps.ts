import { pause } from "../../pause";
import { originOf, RESOLUTION } from "../maps/floor";
import { type GuideTask, initialMaps } from "../maps/initialMaps";
import { createSurvey, surveyStart } from "../maps/survey";
import { type Body, type Data, done, type Part } from "./part";

export const mapsState = {
  /** The name of the loaded map, or "". Requests about guide points and routes refer to this map. */
  loaded_map_name: "City Museum, floor 1",
  /** The name of the loaded route, or "". */
  loaded_task_name: "",
  /** Whether the robot knows its position on the map. */
  isLocated: true,
  isMapping: false,
  loadMapMs: 800,
};

const fail = (result: string) => ({ result: `fail_${result}` });

/** The robot's saved maps with their guide points and routes, and the map that it is making. */
export function createMaps({ state, change }: Body) {
  const maps = initialMaps();
  let survey: ReturnType<typeof createSurvey> | undefined;
  const unloaded = { loaded_map_name: "", loaded_task_name: "", isLocated: false };
  /** Calls `act` with the tasks of a map, or fails if there is no such map. */
  const withTasks = (name: string, act: (tasks: GuideTask[]) => Data) => {
    const map = maps.get(name);
    return map ? act(map.tasks) : fail("no_map");
  };
  const placeOf = (tasks: GuideTask[], name: string) =>
    tasks.findIndex(({ description }) => description.task_name === name);

  return {
    maps,
    /** The floor of a map. "projected_map" is the one that the robot is making, or the latest one that it has made. */
    floorOf: (name: string) => (name === "projected_map" ? survey?.() : maps.get(name)?.floor),
    route: () =>
      maps
        .get(state.loaded_map_name)
        ?.tasks.find(({ description }) => description.task_name === state.loaded_task_name),
    commandsAt: (pictures: string): Part["commands"] => ({
      request_get_map_list: () => ({ ...done, map_list: [...maps.keys()] }),
      request_download_map({ map_name }) {
        const map = maps.get(map_name);
        if (!map) return fail("no_map");
        return {
          ...done,
          png_url: `${pictures}/maps/${encodeURIComponent(map_name)}.png`,
          yaml_data: { image: `${map_name}.pgm`, resolution: RESOLUTION, origin: [...map.origin, 0] },
        };
      },
      /** The robot uses one map at a time. Its navigation must be stopped before another map can be loaded. */
      async request_active_map({ map_name }) {
        if (!maps.has(map_name)) return fail("no_map");
        if (state.isMapping) return fail("mapping");
        if (state.loaded_map_name && state.loaded_map_name !== map_name) return fail("navigation_running");
        await pause(state.loadMapMs);
        change({ ...unloaded, loaded_map_name: map_name });
        return done;
      },
      request_delete_map({ map_name }) {
        if (!maps.delete(map_name)) return fail("no_map");
        if (state.loaded_map_name === map_name) change(unloaded);
        return done;
      },

      request_start_mapping() {
        if (state.loaded_map_name) return fail("navigation_running");
        survey = createSurvey();
        change({ isMapping: true });
        return done;
      },
      request_stop_mapping() {
        change({ isMapping: false });
        return done;
      },
      request_save_map({ map_name }) {
        if (!state.isMapping || !survey) return fail("not_mapping");
        if (!map_name) return fail("empty_name");
        if (maps.has(map_name)) return fail("map_exists");
        const floor = survey();
        maps.set(map_name, {
          floor: { ...floor, squares: floor.squares.slice() },
          origin: originOf(floor, surveyStart),
          tasks: [],
        });
        change({ isMapping: false });
        return done;
      },

      request_get_all_task_detail: () => ({ ...done, task_details: maps.get(state.loaded_map_name)?.tasks ?? [] }),
      request_get_task_detail: ({ map_name, task_name }) =>
        withTasks(map_name, (tasks) => {
          const task = tasks[placeOf(tasks, task_name)];
          return task ? { ...done, ...task } : fail("no_task");
        }),
      /** Replaces any other task with this name, even a guide point by a route. */
      request_save_task: ({ task_name, task_data }) =>
        withTasks(state.loaded_map_name, (tasks) => {
          const place = placeOf(tasks, task_name);
          tasks.splice(place < 0 ? tasks.length : place, 1, task_data);
          return done;
        }),
      request_delete_task: ({ map_name, task_name }) =>
        withTasks(map_name, (tasks) => {
          const place = placeOf(tasks, task_name);
          if (place < 0) return fail("no_task");
          tasks.splice(place, 1);
          return done;
        }),
    }),
  };
}

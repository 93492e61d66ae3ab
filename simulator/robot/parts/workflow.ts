import { type Body, type Command, type Data, done, type Part, refused } from "./part";
import type { Performer } from "./performer";
import { type SavedTask, type TaskNode, initialTasks } from "./savedTasks";
import type { Files } from "./works";

type Run = { state: "running" | "stopping" | "success" | "failed" | "stopped"; current_node?: string };
type Works = { request_action_sync: Command };

/**
 * Saves smart tasks, and runs one at a time in real time. An emergency stop ends only the current action: the robot
 * then gets up and continues with the next one.
 */
export function createWorkflow({ state, change, onChange }: Body, performer: Performer, works: Works, files: Files) {
  const tasks = new Map(initialTasks().map((task) => [task.name, task]));
  /** The latest run. After a power loss, there is none. */
  let run: Run | undefined;
  let endStep = () => {};
  onChange(({ robot_status, controller_sequence_state }) => {
    if (robot_status === "Damped" || controller_sequence_state === "completed") endStep();
  });

  const stepEnds = (seconds?: number) =>
    new Promise<void>((resolve) => {
      const timer = seconds === undefined ? undefined : setTimeout(resolve, (seconds * 1_000) / state.tempo);
      endStep = () => {
        clearTimeout(timer);
        resolve();
      };
    });

  async function walk({ x, y, yaw, duration }: Data) {
    change({ robot_status: "Walk", velocity: { x, y, yaw } });
    await stepEnds(duration);
    if (state.robot_status === "Walk") change({ velocity: { x: 0, y: 0, yaw: 0 } });
    return true;
  }
  /** Resolves to false if the robot does not have the work. */
  async function perform(name: string, music = "") {
    change({ robot_status: "Walk" });
    void works.request_action_sync({ name, music });
    // The robot starts at once, unless it refuses.
    if (!performer.isRunning()) return false;
    await stepEnds();
    return true;
  }
  function carryOut({ type, params }: TaskNode): Promise<boolean> | boolean {
    if (type === "walk") return walk(params);
    if (type === "dance_run") return perform(params.rc_mapping);
    if (type === "action_run") return perform(params.name);
    if (type === "video_imitation_run") return perform(params.work_name);
    if (type === "choreography_run") {
      const { actionNames, audio } = params.source_material;
      return perform(actionNames.join(), audio.map((song: Data) => song.file).join());
    }
    if (type === "teaching_run") {
      if (!files.has(`/imptdata/teaching_playback/${params.filename}`)) return false;
      return stepEnds(3).then(() => true);
    }
    return true;
  }

  async function goThrough(nodes: TaskNode[], thisRun: Run) {
    for (const node of nodes) {
      if (thisRun.state !== "running") break;
      thisRun.current_node = node.id;
      if (!(await carryOut(node))) thisRun.state = "failed";
    }
    thisRun.current_node = undefined;
    if (thisRun.state === "running") thisRun.state = "success";
    if (thisRun.state === "stopping") thisRun.state = "stopped";
  }
  const isBusy = () => run?.state === "running" || run?.state === "stopping";
  function begin(workflow: Data) {
    if (isBusy()) return refused("A task is running");
    if (faultsOf(workflow).length > 0) return refused(faultsOf(workflow)[0]!);
    run = { state: "running" };
    void goThrough(workflow.nodes, run);
    return done;
  }
  function stop() {
    if (run?.state === "running") run.state = "stopping";
    if (performer.isRunning()) performer.interrupt();
    endStep();
    return done;
  }
  /** Calls `act` with a saved task, or refuses if there is no such task. */
  const withTask = (act: (task: SavedTask, data: Data) => Data) => (data: Data) => {
    const task = tasks.get(data.name);
    return task ? act(task, data) : refused(`No task ${data.name}`);
  };

  const part: Part = {
    commands: {
      request_workflow_state: () => ({
        ...done,
        status: { ...run },
        tasks: [...tasks.values()].map(({ name, active, modified }) => ({ name, active, modified })),
      }),
      request_workflow_task_load: withTask(({ workflow }) => ({ ...done, workflow })),
      request_workflow_validate({ workflow }) {
        const errors = faultsOf(workflow);
        return errors.length ? { result: "fail", errors } : done;
      },
      request_workflow_task_save({ name, workflow }) {
        const active = tasks.get(name)?.active ?? false;
        tasks.set(name, { name, active, modified: Date.now() / 1_000, workflow });
        return { ...done, name };
      },
      request_workflow_run: ({ workflow }) => begin(workflow),
      request_workflow_task_run: withTask(({ workflow }) => begin(workflow)),
      request_workflow_stop: stop,
      request_workflow_task_stop: withTask(stop),
      request_workflow_task_delete: withTask(({ name }) => {
        tasks.delete(name);
        return done;
      }),
      /** At most one task is enabled. */
      request_workflow_task_set_active: withTask((task, { active }) => {
        if (active) for (const other of tasks.values()) other.active = false;
        task.active = active;
        return { ...done, active };
      }),
    },
  };
  return {
    ...part,
    tasks,
    /** Called when the robot loses its power. */
    forget() {
      const lost = run;
      run = undefined;
      if (lost) lost.state = "stopping";
      endStep();
    },
  };
}

/** Checks only the graph. Whether the robot has the works is only noticed during the run. */
function faultsOf({ nodes, edges }: Data) {
  if (!Array.isArray(nodes) || !Array.isArray(edges)) return ["The task has no nodes"];
  const ids = new Set(nodes.map(({ id }) => id));
  return [
    ...(ids.has("start") ? [] : ["The task has no start"]),
    ...(nodes.length > 1 ? [] : ["The task does nothing"]),
    ...edges.filter(({ source, target }) => !ids.has(source) || !ids.has(target)).map(() => "An edge leads nowhere"),
  ];
}

type OrderKind = {
  /**
   * The command only prepares the robot for a job. If a job has sent no other commands, it ends when the user leaves.
   */
  isPreparation?: boolean;
  /** The command makes the robot enter the teaching mode. */
  startsTeaching?: boolean;
  /** The command makes the robot run a smart task by itself. */
  startsTask?: boolean;
  /** The robot confirms this command long before it carries it out. It confirms all other commands afterwards. */
  isConfirmedEarly?: boolean;
};

/** The commands that robots treat in a special way. A new command that moves the robot may need a line here. */
const kinds: Partial<Record<string, OrderKind>> = {
  request_set_walk_mode: { isPreparation: true },
  request_set_motion_engine: { isPreparation: true },
  request_enter_teaching: { isPreparation: true, startsTeaching: true, isConfirmedEarly: true },
  request_start_teaching: { startsTeaching: true, isConfirmedEarly: true },
  request_workflow_run: { startsTask: true, isConfirmedEarly: true },
  request_workflow_task_run: { startsTask: true, isConfirmedEarly: true },
  request_calibrate: { isConfirmedEarly: true },
  request_enter_videomimic: { isConfirmedEarly: true },
};
export const orderKindOf = (title: string): OrderKind => kinds[title] ?? {};
export const taskStartCommands = Object.keys(kinds).filter((title) => orderKindOf(title).startsTask);

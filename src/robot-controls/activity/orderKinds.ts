type OrderKind = {
  /** Only prepares the robot for a job. A job that has sent nothing else ends when the user leaves. */
  isPreparation?: boolean;
  /** The robot then enters the teaching mode. */
  startsTeaching?: boolean;
  /** The robot then runs a smart task by itself. */
  startsTask?: boolean;
  /** The robot confirms this command long before it begins. It confirms all others when it has finished. */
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
/** The commands that make the robot run a smart task. */
export const taskStartCommands = Object.keys(kinds).filter((title) => orderKindOf(title).startsTask);

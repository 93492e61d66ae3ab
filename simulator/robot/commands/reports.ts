import { type Commands, done } from "./command";

/** What it tells when it is asked. */
export const reports: Commands = {
  request_get_robot_status: (_, { state }) => ({
    ...done,
    robot_status: state.robot_status,
    walk_gait: state.walk_gait,
  }),
  request_get_robot_fault: (_, { state }) => ({ ...done, ...state.fault }),
};

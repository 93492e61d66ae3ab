import { createRobotApi, type OpenRobotApi } from "./robotApi";
import { useRobotStore } from "./useRobotStore";
import { WebSocketManager } from "./WebSocketManager";

/** The app's main link, to the robot in `useRobotStore`. */
export const link = new WebSocketManager(useRobotStore);
/** All commands, also those that move the robot, without the hold that these need. Only for tests and benches. */
export const uncheckedApi = createRobotApi(link);
export const robotApi: OpenRobotApi = uncheckedApi;

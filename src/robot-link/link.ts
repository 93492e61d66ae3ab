import { createRobotApi, type OpenRobotApi } from "./robotApi";
import { useRobotStore } from "./useRobotStore";
import { WebSocketManager } from "./WebSocketManager";

/** The app's main link, to the robot in `useRobotStore`. */
export const link = new WebSocketManager(useRobotStore);
/** All commands, including those that move the robot and otherwise need a hold. Only tests and benches may use them. */
export const uncheckedApi = createRobotApi(link);
export const robotApi: OpenRobotApi = uncheckedApi;

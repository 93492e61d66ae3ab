import { createRobotApi, type OpenRobotApi } from "./robotApi";
import { useRobotStore } from "./useRobotStore";
import { WebSocketManager } from "./WebSocketManager";

/** The app's main link, to the robot in `useRobotStore`. */
export const link = new WebSocketManager(useRobotStore);
/** All commands, without a check who may move the robot. Only tests may use this. */
export const uncheckedApi = createRobotApi(link);
export const robotApi: OpenRobotApi = uncheckedApi;

import { createRobotApi, type OpenApi } from "./robotApi";
import { useRobotStore } from "./useRobotStore";
import { WebSocketManager } from "./WebSocketManager";

/** The app's main link, to the robot in `useRobotStore`. */
export const link = new WebSocketManager(useRobotStore);
/** For tests only: all commands, without a check who may move the robot. */
export const everyCommand = createRobotApi(link);
export const robotApi: OpenApi = everyCommand;

import { createRobotApi, type OpenApi } from "./robotApi";
import { useRobotStore } from "./useRobotStore";
import { WebSocketManager } from "./WebSocketManager";

/** The app's one link, to the robot that `useRobotStore` tells of. */
export const link = new WebSocketManager(useRobotStore);
/** All that the robot understands, for tests: nobody is asked whether it may move. */
export const everyCommand = createRobotApi(link);
export const robotApi: OpenApi = everyCommand;

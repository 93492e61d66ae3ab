import { createRobotApi } from "./robotApi";
import { useRobotStore } from "./useRobotStore";
import { WebSocketManager } from "./WebSocketManager";

/** The app's one link, to the robot that `useRobotStore` tells of. */
export const link = new WebSocketManager(useRobotStore);
export const robotApi = createRobotApi(link);

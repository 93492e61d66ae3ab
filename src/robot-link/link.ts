import { createRobotApi, type OpenApi } from "./robotApi";
import { robotNow, useRobotStore } from "./useRobotStore";
import { WebSocketManager } from "./WebSocketManager";

/** The app's main link, to the robot in `useRobotStore`. */
export const link = new WebSocketManager(useRobotStore);
/** All commands, without a check who may move the robot. Only tests may use this. */
export const uncheckedApi = createRobotApi(link);
export const robotApi: OpenApi = uncheckedApi;

let heardAt = 0;
// After a gap, the first messages may not say what the robot is doing. The gap lasts until it reports that.
link.subscribeMessage(() => void (robotNow().hasReported && (heardAt = Date.now())));
/**
 * In milliseconds: how long the app has heard nothing from the robot. A lost link may be noticed only after seconds, or
 * when the tablet wakes up.
 */
export const getSilenceMs = () => Math.abs(Date.now() - heardAt);

import { createRobotApi } from "./robotApi";
import { WebSocketManager } from "./WebSocketManager";

export const link = WebSocketManager.getInstance();
export const robotApi = createRobotApi(link.sendAndWait, (text) => link.sendMessage(text));

import { isRefusal } from "./isSuccess";
import type { Reply } from "./robotMessage";

/**
 * Whether the robot has answered and not refused. Robots may agree to a stop, or to a fleet's command, without naming a
 * result.
 */
export const isAccepted = (reply: Promise<Reply>) =>
  reply.then(
    ({ data }) => !isRefusal(data),
    () => false,
  );

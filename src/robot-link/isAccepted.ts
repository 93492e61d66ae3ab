import { isRefusal } from "./isSuccess";
import type { Reply } from "./robotMessage";

/**
 * Whether the robot has answered and not refused. To a stop, and in a fleet, robots may agree without naming a result.
 */
export const isAccepted = (reply: Promise<Reply>) =>
  reply.then(
    ({ data }) => !isRefusal(data),
    () => false,
  );

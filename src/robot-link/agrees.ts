import { isRefusal } from "./isSuccess";
import type { Reply } from "./robotMessage";

/** Whether the robot answers, and does not refuse: to a stop and in a fleet, it may say yes without a word. */
export const agrees = (reply: Promise<Reply>) =>
  reply.then(
    ({ data }) => !isRefusal(data),
    () => false,
  );

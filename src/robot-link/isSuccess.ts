type Answer = { result?: unknown };

/** Whether the robot confirms that it has carried out the command. */
export const isSuccess = (data?: Answer) => data?.result === "success";

/**
 * Whether the robot refuses. An answer without a result is neither a success nor a refusal: the command may still take
 * effect. Robots leave the result out when a stop, a performance or a fleet's command goes well.
 */
export const isRefusal = (data?: Answer) => (data?.result ?? "") !== "" && !isSuccess(data);

type Told = { result?: unknown };

/** Whether the robot says that it did it. */
export const isSuccess = (data?: Told) => data?.result === "success";

/**
 * Whether it says that it did not. An answer without a result is neither: of a stop, of what is performed and in a fleet,
 * robots leave it out when all goes well, and what they were told may still begin.
 */
export const isRefusal = (data?: Told) => (data?.result ?? "") !== "" && !isSuccess(data);

/** Robots may leave the result out when all went well. */
export const isAccepted = (result: unknown) => result == null || result === "" || result === "success";

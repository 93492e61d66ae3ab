/** Robots may leave the result out when all went well: any other word than "success" is a refusal. */
export const isAccepted = ({ result }: { result?: unknown }) => !result || result === "success";

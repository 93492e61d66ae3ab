import type { serve } from "../../serve";
import type { Service } from "../../service";
import type { Certificate } from "./certificate";

/** Serves endpoints where the robot is, and only while it can be reached; over HTTPS with a certificate. */
export type Host = (service: Service, usualPort: number, certificate?: Certificate) => ReturnType<typeof serve>;

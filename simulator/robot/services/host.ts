import type { serve } from "../../serve";
import type { Service } from "../../service";
import type { Certificate } from "./certificate";

/**
 * Serves endpoints at the robot's address, while the robot can be reached. With a certificate, it uses HTTPS. If the
 * app knows the usual port of a new service, `robotPorts` in `simulator/fleet.ts` needs it, too.
 */
export type Host = (service: Service, usualPort: number, certificate?: Certificate) => ReturnType<typeof serve>;

import type { serve } from "../../serve";
import type { Service } from "../../service";

/** Serves endpoints where the robot is, and only while it can be reached. */
export type Host = (service: Service, usualPort: number) => ReturnType<typeof serve>;

import { abilitiesOf } from "@/core/abilities";

/** Where the setup goes on once the robot needs no network any more. */
export const routeOnceOnWifi = () => (abilitiesOf().hasGamepad ? "/(device)/joystickSetup" : "/(home)/home");

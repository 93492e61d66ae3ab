import { abilitiesOf } from "@/core/abilities";

export const routeAfterWifi = () => (abilitiesOf().hasGamepad ? "/(device)/joystickSetup" : "/(home)/home");

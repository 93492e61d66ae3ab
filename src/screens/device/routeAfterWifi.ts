import { abilitiesOf } from "@/core/abilities";

/** The next screen of the setup after the Wi-Fi step. */
export const routeAfterWifi = () => (abilitiesOf().hasGamepad ? "/(device)/joystickSetup" : "/(home)/home");

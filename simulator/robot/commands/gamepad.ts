import { pause } from "../../pause";
import type { Commands } from "./command";

const isPaired = (joystickconn: string) => joystickconn === "ON";
const pairingReply = (joystickconn: string) => ({
  result: "success",
  notify_pairing_result: isPaired(joystickconn) ? "pairing_success" : "pairing",
});

export const gamepad: Commands = {
  request_joystick_pairing_start(_, robot) {
    robot.change({ joystickconn: "OFF", joystickbattery: "0", joysticksignal: "0" });
    void pause(robot.state.pairingMs).then(() => {
      if (robot.state.isGamepadNear) robot.change({ joystickconn: "ON", joystickbattery: "3", joysticksignal: "3" });
    });
    return pairingReply("OFF");
  },
  /** Answered under a guid of the robot's own. */
  request_joystick_pairing_status(_, robot) {
    robot.say("response_joystick_pairing_status", pairingReply(robot.state.joystickconn));
    return undefined;
  },
};

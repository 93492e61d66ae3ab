import { pause } from "../../pause";
import type { Body, Part } from "./part";

export const gamepadState = {
  joystickconn: "OFF",
  joystickbattery: "0",
  joysticksignal: "0",
  /** Whether there is a gamepad that can be paired. */
  isGamepadNear: true,
};

const PAIRING_MS = 2_000;

const isPaired = (joystickconn: string) => joystickconn === "ON";
const pairingReply = (joystickconn: string) => ({
  result: "success",
  notify_pairing_result: isPaired(joystickconn) ? "pairing_success" : "pairing",
});

export const createGamepad = ({ state, change, say }: Body): Part => ({
  commands: {
    request_joystick_pairing_start() {
      change({ joystickconn: "OFF", joystickbattery: "0", joysticksignal: "0" });
      void pause(PAIRING_MS).then(() => {
        if (state.isGamepadNear) change({ joystickconn: "ON", joystickbattery: "3", joysticksignal: "3" });
      });
      return pairingReply("OFF");
    },
    /** The answer does not contain the guid of the request. */
    request_joystick_pairing_status() {
      say("response_joystick_pairing_status", pairingReply(state.joystickconn));
      return undefined;
    },
  },
});

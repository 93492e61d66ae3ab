import { useRobotStore } from "@/robot-link";

/** The hardware gamepad as the robot reports it. `signal` and `battery` are levels from "0" to "4". */
export function useGamepad() {
  const isConnected = useRobotStore(({ robot }) => robot.joystickConn === "ON");
  const signal = useRobotStore(({ robot }) => robot.joystickSignal);
  const battery = useRobotStore(({ robot }) => robot.joystickBattery);
  return { isConnected, signal, battery };
}

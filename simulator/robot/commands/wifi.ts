import { pause } from "../../pause";
import { type Commands, done } from "./command";

export const wifi: Commands = {
  /** Takes the network at once and joins it later; a wrong password shows only then. */
  request_connect_wifi({ wifi_ssid }, robot) {
    const { joining, joiningMs } = robot.state;
    if (joining === "never") return undefined;
    robot.change({ ssid: "", internet_online: "0" });
    void pause(joiningMs).then(() => {
      if (joining === "works") robot.change({ ssid: wifi_ssid, internet_online: "1" });
    });
    return done;
  },
  request_wifi_connection_status: (_, { state }) =>
    state.ssid ? { ...done, ssid: `"${state.ssid}"` } : { result: "fail", ssid: "" },
};

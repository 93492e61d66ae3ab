import { pause } from "../../pause";
import { type Body, done, type Part } from "./part";

export const wifiState = {
  /** The network that the robot is on, or "". */
  ssid: "Home",
  internet_online: "1",
  /** The outcome of joining a network. With "never", the app gets no answer. */
  joining: "works" as "works" | "fails" | "never",
  joiningMs: 3_000,
};

export const createWifi = ({ state, change }: Body): Part => ({
  commands: {
    /** The robot answers at once, but joins the network later. Only then does it notice a wrong password. */
    request_connect_wifi({ wifi_ssid }) {
      const { joining, joiningMs } = state;
      if (joining === "never") return undefined;
      change({ ssid: "", internet_online: "0" });
      void pause(joiningMs).then(() => {
        if (joining === "works") change({ ssid: wifi_ssid, internet_online: "1" });
      });
      return done;
    },
    request_wifi_connection_status: () =>
      state.ssid ? { ...done, ssid: `"${state.ssid}"` } : { result: "fail", ssid: "" },
  },
});

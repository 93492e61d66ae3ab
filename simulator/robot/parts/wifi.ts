import { pause } from "../../pause";
import { type Body, done, type Part } from "./part";

export const wifiState = {
  /** The network it is on, or "". */
  ssid: "Home",
  internet_online: "1",
  /** What becomes of joining a network; "never" leaves the app without an answer. */
  joining: "works" as "works" | "fails" | "never",
  joiningMs: 3_000,
};

export const createWifi = ({ state, change }: Body): Part => ({
  commands: {
    /** Takes the network at once and joins it later; a wrong password shows only then. */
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

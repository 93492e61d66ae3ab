import { toastApi } from "@/core/overlays/toastApi";
import { phoneWifi } from "@/platform/phoneWifi";
import { isWifiFree } from "@/robot-link/linkEnd";
import { i18n } from "@/texts";

/** Leads the user to the tablet's Wi-Fi settings. Another network would end the link of a robot that moves. */
export function openWifiSettings() {
  if (!isWifiFree()) return;
  phoneWifi.openWifiSettings().catch((error) => {
    console.warn("connect error", error);
    toastApi.error(i18n.t("swarm.common.connectWifiFailed"));
  });
}

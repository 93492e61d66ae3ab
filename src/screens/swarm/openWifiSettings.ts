import { toastApi } from "@/core/overlays/toastApi";
import { phoneWifi } from "@/platform/phoneWifi";
import { canChangeTabletWifi } from "@/robot-link/linkEnd";
import { i18n } from "@/texts";

/** Opens the tablet's Wi-Fi settings, unless a robot may be moving: another network would end its link. */
export function openWifiSettings() {
  if (!canChangeTabletWifi()) return;
  phoneWifi.openWifiSettings().catch((error) => {
    console.warn("connect error", error);
    toastApi.error(i18n.t("swarm.common.connectWifiFailed"));
  });
}

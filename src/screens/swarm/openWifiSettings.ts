import { toastApi } from "@/core/overlays/toastApi";
import { phoneWifi } from "@/platform/phoneWifi";
import { i18n } from "@/texts";

/** Leads the user to the tablet's Wi-Fi settings. */
export const openWifiSettings = () =>
  phoneWifi.openWifiSettings().catch((error) => {
    console.warn("connect error", error);
    toastApi.error(i18n.t("swarm.common.connectWifiFailed"));
  });

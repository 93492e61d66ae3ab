import { toastApi } from "@/core/overlays/toastApi";
import { phoneWifi } from "@/platform/phoneWifi";
import { i18n } from "@/texts";

const textOf = (name: "needsPermission" | "needsLocation" | "loadListFailed" | "refreshListFailed") =>
  i18n.t(`common.components.networkSettings.${name}`);

const LOCATION_IS_OFF = /location\s*service.*(turn(ed)?\s*off|disabled|not\s*enabled)/is;

/** Whether a scan can start. If not, the user is told what is missing. */
export async function ensureWifiScanReady() {
  try {
    if (!(await phoneWifi.askLocationPermission())) {
      toastApi.error(textOf("needsPermission"));
      return false;
    }
    if (await phoneWifi.isLocationOn()) return true;
    sendToLocationSettings();
    return false;
  } catch (error) {
    console.warn("[wifi] location checks failed, the scan is tried anyway", error);
    return true;
  }
}

export function handleWifiScanError(error: unknown, text = textOf("loadListFailed")) {
  console.warn("[wifi]", error);
  const reason = error instanceof Error ? error.message : error;
  if (typeof reason === "string" && LOCATION_IS_OFF.test(reason)) sendToLocationSettings();
  else toastApi.error(text);
}

/** Reads the networks that the tablet found in its previous scan. */
export const loadWifiListSafely = () => listSafely(phoneWifi.networks, textOf("loadListFailed"));
/** Makes the tablet scan again, and reads the networks that it finds. */
export const rescanWifiListSafely = () => listSafely(phoneWifi.scan, textOf("refreshListFailed"));

/** Resolves to null after the user was told why there is no list. */
async function listSafely(read: typeof phoneWifi.scan, failedText: string) {
  if (!(await ensureWifiScanReady())) return null;
  try {
    return await read();
  } catch (error) {
    handleWifiScanError(error, failedText);
    return null;
  }
}

function sendToLocationSettings() {
  toastApi.error(textOf("needsLocation"), { duration: 4_000 });
  phoneWifi.openLocationSettings().catch((error) => console.warn("[wifi] the location settings did not open", error));
}

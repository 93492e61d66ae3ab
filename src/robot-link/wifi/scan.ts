import { toastApi } from "@/core/overlays/toastApi";
import { phoneWifi } from "@/platform/phoneWifi";

// These notices are the same in both languages.
const NEEDS_PERMISSION = "扫描 Wi-Fi 需要位置权限，请在系统设置中开启";
const NEEDS_LOCATION = "扫描 Wi-Fi 需要打开系统位置服务，正在跳转设置...";
const LOAD_FAILED = "加载 Wi-Fi 列表失败";
const RESCAN_FAILED = "刷新 Wi-Fi 列表失败";

const LOCATION_IS_OFF = /location\s*service.*(turn(ed)?\s*off|disabled|not\s*enabled)/is;

/** Whether a scan can start. If not, the user is told what is missing. */
export async function ensureWifiScanReady() {
  try {
    if (!(await phoneWifi.askLocationPermission())) {
      toastApi.error(NEEDS_PERMISSION);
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

export function handleWifiScanError(error: unknown, text = LOAD_FAILED) {
  console.warn("[wifi]", error);
  const reason = error instanceof Error ? error.message : error;
  if (typeof reason === "string" && LOCATION_IS_OFF.test(reason)) sendToLocationSettings();
  else toastApi.error(text);
}

// Both functions resolve to null after the user was told why there is no list.

/** Reads the networks that the tablet found in its previous scan. */
export const loadWifiListSafely = () => listSafely(phoneWifi.networks, LOAD_FAILED);
/** Makes the tablet scan again, and reads the networks that it finds. */
export const rescanWifiListSafely = () => listSafely(phoneWifi.scan, RESCAN_FAILED);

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
  toastApi.error(NEEDS_LOCATION, { duration: 4_000 });
  phoneWifi.openLocationSettings().catch((error) => console.warn("[wifi] the location settings did not open", error));
}

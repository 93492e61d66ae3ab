import { phoneWifi } from "@/platform/phoneWifi";

/**
 * Apps may scan for Wi-Fi networks only with this permission. If the user refuses, the app asks once more, which
 * Android allows.
 */
export const askForLocationPermission = async () => (await ask()) || (await ask());

async function ask() {
  try {
    return await phoneWifi.askLocationPermission();
  } catch (error) {
    console.warn("[device] no answer about the location permission", error);
    return false;
  }
}

import { phoneWifi } from "@/platform/phoneWifi";

/** Scanning for Wi-Fi networks needs this permission. Android may ask the user a second time, so this asks twice. */
export const askForLocationPermission = async () => (await ask()) || (await ask());

async function ask() {
  try {
    return await phoneWifi.askLocationPermission();
  } catch (error) {
    console.warn("[device] no answer about the location permission", error);
    return false;
  }
}

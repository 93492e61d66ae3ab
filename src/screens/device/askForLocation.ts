import { phoneWifi } from "@/platform/phoneWifi";

/** A scan for Wi-Fi networks needs it. Android may show its question a second time, so it is put twice. */
export const askForLocation = async () => (await ask()) || (await ask());

async function ask() {
  try {
    return await phoneWifi.askLocationPermission();
  } catch (error) {
    console.warn("[device] no answer about the location permission", error);
    return false;
  }
}

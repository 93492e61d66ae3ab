import { PermissionsAndroid, Platform, type Rationale } from "react-native";

const { READ_MEDIA_AUDIO, READ_EXTERNAL_STORAGE, WRITE_EXTERNAL_STORAGE } = PermissionsAndroid.PERMISSIONS;

/**
 * Asks whether the app may read sound files outside its own folders. Before Android 13, this needs the permission for
 * the whole storage.
 */
export async function askToReadAudio(rationale: Rationale) {
  try {
    if (Number(Platform.Version) >= 33)
      return (await PermissionsAndroid.request(READ_MEDIA_AUDIO, rationale)) === "granted";
    const answers = await PermissionsAndroid.requestMultiple([READ_EXTERNAL_STORAGE, WRITE_EXTERNAL_STORAGE]);
    return answers[READ_EXTERNAL_STORAGE] === "granted" && answers[WRITE_EXTERNAL_STORAGE] === "granted";
  } catch {
    return false;
  }
}

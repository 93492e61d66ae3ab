import { requestMediaLibraryPermissionsAsync } from "expo-image-picker";

/** Asks whether the user may pick a picture from this device. Since Android 13, this needs no permission. */
export const askToReadPictures = async () => (await requestMediaLibraryPermissionsAsync()).granted;

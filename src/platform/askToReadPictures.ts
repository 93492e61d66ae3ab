import { requestMediaLibraryPermissionsAsync } from "expo-image-picker";

/** Whether the user may pick a picture from this device. Since Android 13, this needs no permission. */
export const askToReadPictures = async () => (await requestMediaLibraryPermissionsAsync()).granted;

import { requestMediaLibraryPermissionsAsync } from "expo-image-picker";

/** Whether the app may have the user pick a picture of this device. From Android 13 on, it may without asking. */
export const askToReadPictures = async () => (await requestMediaLibraryPermissionsAsync()).granted;

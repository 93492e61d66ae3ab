import { requestMediaLibraryPermissionsAsync } from "expo-image-picker";

/** Asks the user to let the app read pictures. Since Android 13, the system allows this without a question. */
export const askToReadPictures = async () => (await requestMediaLibraryPermissionsAsync()).granted;

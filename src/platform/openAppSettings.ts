import { Linking } from "react-native";

/** The app's page in the system's settings, where its permissions are. */
export const openAppSettings = () => Linking.openSettings();

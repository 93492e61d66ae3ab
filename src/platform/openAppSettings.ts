import { Linking } from "react-native";

/** Opens the app's page in the system settings, which contains its permissions. */
export const openAppSettings = () => Linking.openSettings();

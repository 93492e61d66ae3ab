/** Texts under keys that survive a restart; for what is no store (`createStoredStore`). */
export { default as deviceStorage } from "@react-native-async-storage/async-storage";

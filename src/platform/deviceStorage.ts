/** Texts that survive a restart, for what neither `createStoredStore` nor `createStoredRecords` fits. */
export { default as deviceStorage } from "@react-native-async-storage/async-storage";

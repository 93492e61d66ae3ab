/** Texts that survive a restart. Use this only if neither `createStoredStore` nor `createStoredRecords` fits. */
export { default as deviceStorage } from "@react-native-async-storage/async-storage";

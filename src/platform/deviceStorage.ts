/** Texts under keys that survive a restart; for what is neither a store nor a record (`createStoredStore`, `createStoredRecords`). */
export { default as deviceStorage } from "@react-native-async-storage/async-storage";

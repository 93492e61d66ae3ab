import { create } from "zustand";

/** Whether a change could not be saved since the app was started, for example because the storage is full. */
export const useStorageFailure = create(() => ({ hasFailed: false }));

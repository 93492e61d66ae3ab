import { create } from "zustand";

/** How often changes could not be saved since the app was started, for example because the storage is full. */
export const useStorageFailure = create(() => ({ failures: 0 }));

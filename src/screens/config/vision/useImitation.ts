import { create } from "zustand";

/** Whether the robot copies people, as far as it has told: whoever stands before it moves it then. */
export const useImitation = create<{ isOn: boolean }>(() => ({ isOn: false }));

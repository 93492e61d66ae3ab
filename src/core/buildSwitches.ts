import { create } from "zustand";

import { initialSwitches } from "@/platform/settings";

const { isSim, builtWithSim, isProduction } = initialSwitches;

type EnvState = {
  /** Requests for the robot go to the simulator. */
  isSim: boolean;
  /** Shows the switch between simulator and robot on the device screen. */
  builtWithSim: boolean;
  switchToSim(): void;
  switchToReal(): void;
};

/** Not stored: each start begins with the values from the build. This is also true of `useProductionStore`. */
export const useEnvStore = create<EnvState>()((set) => ({
  isSim,
  builtWithSim,
  switchToSim: () => set({ isSim: true }),
  switchToReal: () => set({ isSim: false }),
}));

export const getIsSim = () => useEnvStore.getState().isSim;

type ProductionState = {
  /** The app uses the production services of the cloud. Otherwise, it uses the beta services. */
  isProduction: boolean;
  switchToProduction(): void;
  switchToBeta(): void;
};

export const useProductionStore = create<ProductionState>()((set) => ({
  isProduction,
  switchToProduction: () => set({ isProduction: true }),
  switchToBeta: () => set({ isProduction: false }),
}));

export const getIsProduction = () => useProductionStore.getState().isProduction;

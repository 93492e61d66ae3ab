import { create } from "zustand";

import { initialSwitches } from "@/platform/settings";

const { isSim, builtWithSim, isProduction } = initialSwitches;

type EnvState = {
  /** Requests for the robot go to the simulator. */
  isSim: boolean;
  /** The device screen offers a switch between the simulator and the robot. */
  builtWithSim: boolean;
  switchToSim(): void;
  switchToReal(): void;
};

/** The switches in this file are not stored: each start of the app begins with the values from the build. */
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

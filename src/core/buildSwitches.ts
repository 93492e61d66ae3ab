import { create } from "zustand";

import { initialSwitches } from "@/platform/settings";

const { isSim, builtWithSim, isProduct } = initialSwitches;

type EnvState = {
  /** Requests for the robot go to the simulator. */
  isSim: boolean;
  /** Shows the switch between simulator and robot on the device screen. */
  builtWithSim: boolean;
  switchToSim(): void;
  switchToReal(): void;
};

/** Not stored: like `useProductStore`, it starts with the values from the build. */
export const useEnvStore = create<EnvState>()((set) => ({
  isSim,
  builtWithSim,
  switchToSim: () => set({ isSim: true }),
  switchToReal: () => set({ isSim: false }),
}));

export const getIsSim = () => useEnvStore.getState().isSim;

type ProductState = {
  /** Uses the production services instead of the beta ones. */
  isProduct: boolean;
  switchToProduct(): void;
  switchToBeta(): void;
};

export const useProductStore = create<ProductState>()((set) => ({
  isProduct,
  switchToProduct: () => set({ isProduct: true }),
  switchToBeta: () => set({ isProduct: false }),
}));

export const getIsProduct = () => useProductStore.getState().isProduct;

import { create } from "zustand";

import { startSwitches } from "@/platform/settings";

const { isSim, builtWithSim, isProduct } = startSwitches;

type EnvState = {
  /** What is the robot's goes to the simulator host. */
  isSim: boolean;
  /** The device screen offers the switch between simulator and robot. */
  builtWithSim: boolean;
  switchToSim(): void;
  switchToReal(): void;
};

/** Lives until the app ends, as does the other one; the next start begins with the build's values. */
export const useEnvStore = create<EnvState>()((set) => ({
  isSim,
  builtWithSim,
  switchToSim: () => set({ isSim: true }),
  switchToReal: () => set({ isSim: false }),
}));

export const getIsSim = () => useEnvStore.getState().isSim;

type ProductState = {
  /** The production services; else the beta ones. */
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

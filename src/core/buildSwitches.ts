import { create } from "zustand";

type EnvState = {
  /** What is the robot's goes to the simulator host. */
  isSim: boolean;
  /** The device screen offers the switch between simulator and robot. */
  builtWithSim: boolean;
  switchToSim(): void;
  switchToReal(): void;
};

/** Lives until the app ends; the next start begins with the build's values. */
export const useEnvStore = create<EnvState>()((set) => ({
  isSim: false,
  builtWithSim: false,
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
  isProduct: true,
  switchToProduct: () => set({ isProduct: true }),
  switchToBeta: () => set({ isProduct: false }),
}));

export const getIsProduct = () => useProductStore.getState().isProduct;

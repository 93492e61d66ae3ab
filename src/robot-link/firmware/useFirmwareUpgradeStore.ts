import { create } from "zustand";

import type { SoftwarePackage } from "./packages";

/** 0 idle, 1 downloading (at 100 % ready to install), 2 installing, 3 restarting. */
export type UpgradeStep = 0 | 1 | 2 | 3;

type FirmwareUpgradeState = {
  step: UpgradeStep;
  /** Progress of the step, in per cent. */
  progress: number;
  /** The newest package for the connected robot's type. */
  latestPackage: SoftwarePackage | null;
  /** The version that the robot is downloading or has downloaded. */
  pendingInstallVersion: string | null;
  isRequestingDownload: boolean;
  /**
   * Set when the robot has accepted an installation: the time of `performance.now()` from which the progress is
   * shown. Null once the progress is shown.
   */
  installDisplayReadyAt: number | null;
  setStage(step: UpgradeStep, progress: number): void;
  setLatestPackage(latestPackage: SoftwarePackage | null): void;
  setPendingInstallVersion(version: string | null): void;
  setIsRequestingDownload(isRequesting: boolean): void;
  setInstallDisplayReadyAt(time: number | null): void;
  resetStage(): void;
};

const idle = { step: 0, progress: 0, pendingInstallVersion: null, installDisplayReadyAt: null } as const;

export const useFirmwareUpgradeStore = create<FirmwareUpgradeState>()((set) => ({
  ...idle,
  latestPackage: null,
  isRequestingDownload: false,
  setStage: (step, progress) => set({ step, progress }),
  setLatestPackage: (latestPackage) => set({ latestPackage }),
  setPendingInstallVersion: (pendingInstallVersion) => set({ pendingInstallVersion }),
  setIsRequestingDownload: (isRequestingDownload) => set({ isRequestingDownload }),
  setInstallDisplayReadyAt: (installDisplayReadyAt) => set({ installDisplayReadyAt }),
  resetStage: () => set(idle),
}));

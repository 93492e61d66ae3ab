import { render, screen } from "@testing-library/react";
import { expect, test } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";

import { useFirmwareUpgradeStore } from "../firmware/useFirmwareUpgradeStore";
import { useRobotStore } from "../useRobotStore";
import { RobotStatusModal } from "./RobotStatusModal";

const nothing = () => {};
const known = {
  isConnected: true,
  accid: "HU_Q73_01_001",
  robotStatus: "Walk",
  battery: "0",
  batChg: "OFF",
  walkGait: "catwalk",
  version: "1.0.0",
};
const upgrade = { step: 0, progress: 0, pendingInstallVersion: "1.4.2.20250612", latestPackage: { version: "1.4.2" } };

test.each([
  ["connected", {}, {}, ["HU_Q73_01_001", "Online[ Walk ]", "0%", "Cat Walk", "1.0.0Upgrade"]],
  ["an unknown state", { robotStatus: "Foo", walkGait: "constructor" }, {}, ["[ Foo ]", "Gait:constructor"]],
  ["blanks and nonsense", { accid: " ", battery: "?", walkGait: "" }, {}, ["Device:--", "Battery:-Gait:--"]],
  ["offline", { isConnected: false }, {}, ["Device:-Status:OfflineNetwork:HomeSwitchBattery:-Gait:-Firmware:-Close"]],
  ["downloading", {}, { step: 1, progress: 99.5 }, ["1.0.0[ 1.4.2 ] Downloading 100%Close"]],
  ["downloaded", {}, { step: 1, progress: 100 }, ["1.0.01.4.2InstallClose"]],
  ["downloaded without a name", {}, { step: 1, progress: 100, pendingInstallVersion: null }, ["--Install"]],
  ["installing", {}, { step: 2 }, ["Firmware:1.0.0Close"]],
] as const)("%s", (_, robot, firmware, texts) => {
  useRobotStore.setState((state) => ({ robot: { ...state.robot, ...known, ...robot } }));
  useFirmwareUpgradeStore.setState({ ...upgrade, ...firmware } as object);
  const dialogs = { open: nothing, openNetwork: nothing, close: nothing };
  render(<RobotStatusModal connectedSsid="Home" dialogs={dialogs} />, { wrapper: OverlayHost });
  for (const text of texts) expect(screen.getByRole("alertdialog").textContent).toContain(text);
});

import { render, screen } from "@testing-library/react";
import { expect, test } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";

import { RobotStatusModal } from "./RobotStatusModal";

const nothing = () => {};
const robot = {
  isConnected: true,
  deviceId: "HU_Q73_01_001",
  robotStatus: "Walk",
  battery: 0,
  batChg: "OFF",
  walkGait: "catwalk",
  firmwareVersion: "1.0.0",
  pendingInstallVersion: "1.4.2.20250612",
  hasFirmwareUpdate: true,
};

test.each([
  ["connected", {}, ["HU_Q73_01_001", "Online[ Walk ]", "0%", "Cat Walk", "1.0.0Upgrade"]],
  ["an unknown state", { robotStatus: "Foo", walkGait: "constructor" }, ["[ Foo ]", "Gait:constructor"]],
  ["blanks and nonsense", { deviceId: " ", battery: NaN, walkGait: "" }, ["Device:--", "Battery:-Gait:--"]],
  ["a network", { connectedSsid: "Home" }, ["HomeSwitch"]],
  [
    "offline",
    { isConnected: false, connectedSsid: "Home" },
    ["Device:-Status:OfflineNetwork:HomeSwitchBattery:-Gait:-Firmware:-Close"],
  ],
  ["downloading", { upgradeStep: 1, upgradeProgress: 99.5 }, ["1.0.0[ 1.4.2 ] Downloading 100%Close"]],
  ["downloaded", { upgradeStep: 1, upgradeProgress: 100 }, ["1.0.01.4.2InstallClose"]],
  ["downloaded without a name", { upgradeStep: 1, upgradeProgress: 100, pendingInstallVersion: null }, ["--Install"]],
  ["installing", { upgradeStep: 2 }, ["Firmware:1.0.0Close"]],
] as const)("%s", (_, change, texts) => {
  const actions = { onClose: nothing, onSwitchNetwork: nothing, onUpgrade: nothing, onInstallFirmware: nothing };
  render(<RobotStatusModal isOpen {...actions} {...robot} {...change} />, { wrapper: OverlayHost });
  for (const text of texts) expect(screen.getByRole("alertdialog").textContent).toContain(text);
});

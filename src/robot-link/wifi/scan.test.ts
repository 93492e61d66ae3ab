import { expect, test } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";

import { handleWifiScanError } from "./scan";

const location = "扫描 Wi-Fi 需要打开系统位置服务，正在跳转设置...";
test.each([
  [new Error("Location service is turned off"), location],
  ["LocationServices are currently NOT ENABLED", location],
  [new Error("Location permission is not granted"), "加载 Wi-Fi 列表失败"],
  [{ code: 7 }, "加载 Wi-Fi 列表失败"],
])("a failed scan: %s", (error, text) => {
  handleWifiScanError(error);
  expect(useToastStore.getState().toast?.title).toBe(text);
});

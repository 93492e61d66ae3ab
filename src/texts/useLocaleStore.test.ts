import AsyncStorage from "@react-native-async-storage/async-storage";
import { expect, test, vi } from "vitest";

await AsyncStorage.setItem("locale-storage", JSON.stringify({ state: { locale: "zh-CN" }, version: 0 }));
const { i18n, useLocaleStore } = await import("@/texts");

test("the stored language is used instead of the device's, even if an earlier version has stored it, and each choice is stored", async () => {
  await vi.waitFor(() => expect(useLocaleStore.getState()._hasHydrated).toBe(true));
  expect(i18n.t("common.cancel")).toBe("取消");

  useLocaleStore.getState().setLocale("en");
  expect(i18n.t("common.cancel")).toBe("Cancel");
  await vi.waitFor(async () => expect(await AsyncStorage.getItem("locale-storage")).toContain('"locale":"en"'));
});

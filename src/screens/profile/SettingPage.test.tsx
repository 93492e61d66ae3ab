import { QueryClientProvider } from "@tanstack/react-query";
import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeAll, expect, onTestFinished, test, vi } from "vitest";

import { pause } from "@/core/flow";
import { queryClient } from "@/core/http/queryClient";
import { OverlayHost } from "@/core/overlays/Overlay";
import { useToastStore } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { packageEntry } from "../../../simulator/cloud/packages";
import { type Cloud, startTestCloud } from "../../../vitest.cloud";
import { SettingPage } from "./SettingPage";

let cloud: Cloud;
beforeAll(async () => {
  await i18n.changeLanguage("en");
  cloud = await startTestCloud();
  return cloud.stop;
});

function open() {
  queryClient.clear();
  return render(
    <QueryClientProvider client={queryClient}>
      <SettingPage />
    </QueryClientProvider>,
    { wrapper: OverlayHost },
  );
}

const packageList = "GET /main/api/common/listPackage";
const upToDate = "You are using the latest version";
test.each([
  [["1.2.6"], upToDate],
  [["1.2.5", "1.1.9"], upToDate],
  [[], upToDate],
  [["1.2.5", "1.2.7"], /^Version V 1\.2\.7 is available/],
  [["1.2.6.20270101"], /^Version V 1\.2\.6\.20270101 is available/],
])("the user sees whether one of the packages %j is newer than the app", async (versions, text) => {
  cloud.packages.pad_app = versions.map((version) => packageEntry("pad_app", version));
  open();
  fireEvent.click(screen.getByText("About App"));
  expect(await screen.findByText(text)).toBeTruthy();
  expect(!!screen.queryByText("Download Package")).toBe(text !== upToDate);
});

test("if the check fails, the app does not claim to be the latest version, and the next visit checks again", async () => {
  cloud.answer(packageList, { status: 500 });
  const { unmount } = open();
  fireEvent.click(screen.getByText("About App"));
  expect(screen.getByText("Loading...")).toBeTruthy();
  expect(await screen.findByText("Request failed")).toBeTruthy();
  unmount();
  cloud.recover(packageList);
  cloud.packages.pad_app = [packageEntry("pad_app", "1.2.7")];
  open();
  fireEvent.click(screen.getByText("About App"));
  expect(await screen.findByText(/^Version V 1\.2\.7 is available/)).toBeTruthy();
});

test("if the check fails after the user has left the page, no failure is shown", async () => {
  const toasts = vi.fn();
  onTestFinished(useToastStore.subscribe(toasts));
  cloud.answer(packageList, async () => {
    unmount();
    return { status: 500 };
  });
  const { unmount } = open();
  await act(() => pause(100));
  expect(toasts).not.toHaveBeenCalled();
});

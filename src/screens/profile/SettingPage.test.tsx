import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeAll, expect, test, vi } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { settings } from "@/core/settings";
import { i18n } from "@/texts";

import { type Cloud, startCloud } from "../../../simulator/cloud/cloud";
import { packageEntry } from "../../../simulator/cloud/packages";
import { SettingPage } from "./SettingPage";

let cloud: Cloud;
beforeAll(async () => {
  await i18n.changeLanguage("en");
  cloud = await startCloud("localhost", 0);
  settings.mainServerUrl = `http://localhost:${cloud.port}/main`;
  return cloud.stop;
});

const upToDate = "You are using the latest version";
test.each([
  [["1.2.6"], upToDate],
  [["1.2.5", "1.1.9"], upToDate],
  [[], upToDate],
  [["1.2.5", "1.2.7"], /^Version V 1\.2\.7 is available/],
  [["1.2.6.20270101"], /^Version V 1\.2\.6\.20270101 is available/],
])("with the packages %j", async (versions, text) => {
  cloud.received.length = 0;
  cloud.packages.pad_app = versions.map((version) => packageEntry("pad_app", version));
  render(<SettingPage />, { wrapper: OverlayHost });
  await vi.waitFor(() => expect(cloud.received).toHaveLength(1));
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  fireEvent.click(screen.getByText("About App"));
  expect(screen.getByText(text)).toBeTruthy();
  expect(!!screen.queryByText("Download Package")).toBe(text !== upToDate);
});

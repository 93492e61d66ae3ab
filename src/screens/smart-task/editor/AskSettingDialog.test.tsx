import { fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { deviceStorage } from "@/platform/deviceStorage";
import { i18n } from "@/texts";

import { AskSettingDialog } from "./AskSettingDialog";

const [first, second] = ["ask_before_run_Patrol", "ask_before_run_New Year"];
const press = (name: string) => fireEvent.click(screen.getByText(name));
const shows = (isOn: boolean) =>
  vi.waitFor(() => expect(screen.getByRole("switch").getAttribute("aria-checked")).toBe(String(isOn)));

beforeEach(async () => {
  await i18n.changeLanguage("en");
  await deviceStorage.clear();
});

test("each task has a switch of its own, which only Save stores", async () => {
  const [onCancel, onSave] = [vi.fn(), vi.fn()];
  const dialog = (storageKey: string, isOpen = true) => (
    <AskSettingDialog isOpen={isOpen} storageKey={storageKey} onCancel={onCancel} onSave={onSave} />
  );
  await deviceStorage.setItem(second, "1");
  const { rerender } = render(dialog(first), { wrapper: OverlayHost });
  await shows(false);
  fireEvent.click(screen.getByRole("switch"));
  press("Cancel");
  expect(onCancel).toHaveBeenCalledOnce();
  expect(await deviceStorage.getItem(first)).toBeNull();

  rerender(dialog(first, false));
  rerender(dialog(first));
  await shows(false);
  fireEvent.click(screen.getByRole("switch"));
  press("Save");
  expect(onSave).toHaveBeenCalledWith(true);
  await vi.waitFor(async () => expect(await deviceStorage.getItem(first)).toBe("1"));

  rerender(dialog(second));
  await shows(true);
  fireEvent.click(screen.getByRole("switch"));
  press("Save");
  await vi.waitFor(async () => expect(await deviceStorage.getItem(second)).toBe("0"));
  expect(await deviceStorage.getItem(first)).toBe("1");
});

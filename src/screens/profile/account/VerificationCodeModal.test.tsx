import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { i18n } from "@/texts";

import { VerificationCodeModal } from "./VerificationCodeModal";

beforeEach(() => i18n.changeLanguage("en").then(() => {}));

test("after a minute, the user can request another code, even if the previous one was not sent; a reopened dialog starts again", async () => {
  vi.useFakeTimers();
  const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1_000));
  const send = vi.fn(async () => true);
  const form = { isBusy: false, onSubmit: () => {}, onClose: () => {} };
  const dialog = (isOpen: boolean) =>
    isOpen && <VerificationCodeModal account="13800000000" phoneMasked onSend={send} {...form} />;
  const { rerender } = render(dialog(true), { wrapper: OverlayHost });
  await pass(0);
  fireEvent.click(screen.getByText("Resend in 60s"));
  await pass(60);
  expect(send).toHaveBeenCalledTimes(1);

  send.mockResolvedValueOnce(false);
  fireEvent.click(screen.getByText("Resend"));
  expect(send).toHaveBeenCalledTimes(2);
  await pass(2);
  expect(screen.getByText("Resend in 58s")).toBeTruthy();

  fireEvent.change(screen.getAllByRole("textbox")[0]!, { target: { value: "123456" } });
  rerender(dialog(false));
  rerender(dialog(true));
  await pass(0);
  expect(screen.getByText("Resend in 60s")).toBeTruthy();
  expect(
    screen
      .getAllByRole<HTMLInputElement>("textbox")
      .map(({ value }) => value)
      .join(""),
  ).toBe("");
  vi.useRealTimers();
});

import { fireEvent, render, screen } from "@testing-library/react";
import { TextInput } from "react-native";
import { beforeAll, expect, test, vi } from "vitest";

import { i18n } from "@/texts";

import { ConfirmDialog } from "./ConfirmDialog";
import { DialogCard } from "./DialogCard";
import { InputDialog } from "./InputDialog";
import { OverlayHost } from "./Overlay";

beforeAll(() => i18n.changeLanguage("en"));
const press = (name: string) => fireEvent.click(screen.getByText(name));
const type = (value: string) => fireEvent.change(screen.getByRole("textbox"), { target: { value } });

test.each([
  ["nothing given", {}, "AlertAre you sure you want to delete?CancelDelete"],
  ["empty texts", { title: "", content: "", cancelText: "" }, "Delete"],
  [
    "a text that was wrapped by hand",
    { content: "One\nsentence.\nAnother." },
    "AlertOne sentence.\nAnother.CancelDelete",
  ],
  ["a body of its own", { content: "Text", children: "Body" }, "AlertBodyCancelDelete"],
  ["no buttons", { showCancel: false, showConfirm: false }, "AlertAre you sure you want to delete?"],
])("a dialog with %s", (_, props, shown) => {
  render(<ConfirmDialog isOpen {...props} />, { wrapper: OverlayHost });
  expect(screen.getByRole("alertdialog").textContent).toBe(shown);
});

test.each([{ confirmDisabled: true }, { confirmLoading: true }])(
  "with %o, a dialog can be cancelled but not confirmed",
  (state) => {
    const [onCancel, onConfirm] = [vi.fn(), vi.fn()];
    render(<ConfirmDialog isOpen {...state} onCancel={onCancel} onConfirm={onConfirm} />, { wrapper: OverlayHost });
    press("Delete");
    press("Cancel");
    expect(onConfirm).not.toHaveBeenCalled();
    expect(onCancel).toHaveBeenCalledOnce();
  },
);

test("the back button does the same as the close button; a press beside the dialog does nothing", () => {
  const onClose = vi.fn();
  render(<ConfirmDialog isOpen onClose={onClose} />, { wrapper: OverlayHost });
  fireEvent.click(screen.getByRole("alertdialog").firstElementChild!);
  expect(onClose).not.toHaveBeenCalled();
  fireEvent.keyDown(document, { key: "Escape" });
  expect(onClose).toHaveBeenCalledOnce();
});

test("the back button closes a dialog while its text is being typed, but not while Chinese is composed", () => {
  const onClose = vi.fn();
  const field = (
    <DialogCard isOpen onClose={onClose}>
      <TextInput />
    </DialogCard>
  );
  render(field, { wrapper: OverlayHost });
  fireEvent.keyDown(screen.getByRole("textbox"), { key: "Escape", isComposing: true });
  expect(onClose).not.toHaveBeenCalled();
  fireEvent.keyDown(screen.getByRole("textbox"), { key: "Escape" });
  expect(onClose).toHaveBeenCalledOnce();
});

test("a name is counted in UTF-16 units and submitted as typed; the next opening and another initial value start over", () => {
  const onSubmit = vi.fn();
  const dialog = (isOpen: boolean, initialValue = "Kim") => (
    <InputDialog isOpen={isOpen} initialValue={initialValue} onSubmit={onSubmit} />
  );
  const { rerender } = render(dialog(true), { wrapper: OverlayHost });
  type(" 舞👋 ");
  expect(screen.getByText("5/20")).toBeTruthy();
  press("Submit");
  expect(onSubmit).toHaveBeenCalledWith(" 舞👋 ");

  rerender(dialog(false));
  rerender(dialog(true));
  expect(screen.getByDisplayValue("Kim")).toBeTruthy();
  type("Jo");
  rerender(dialog(true, "Lee"));
  expect(screen.getByDisplayValue("Lee")).toBeTruthy();
});

test("while a name is being submitted, not even the back button closes its dialog", () => {
  const onClose = vi.fn();
  const { rerender } = render(<InputDialog isOpen isSubmitting onClose={onClose} />, { wrapper: OverlayHost });
  fireEvent.keyDown(document, { key: "Escape" });
  expect(onClose).not.toHaveBeenCalled();
  rerender(<InputDialog isOpen onClose={onClose} />);
  fireEvent.keyDown(document, { key: "Escape" });
  expect(onClose).toHaveBeenCalledOnce();
});

test("a rejected name cannot be submitted, an empty one can", () => {
  const onSubmit = vi.fn();
  const rule = { validate: (text: string) => /^\w+$/.test(text), errorHint: "Letters only", showClearButton: true };
  render(<InputDialog isOpen {...rule} onSubmit={onSubmit} />, { wrapper: OverlayHost });
  type("a b");
  expect(screen.getByRole("alert").textContent).toBe("Letters only");
  press("Submit");
  expect(onSubmit).not.toHaveBeenCalled();

  fireEvent.click(screen.getByLabelText("Clear"));
  expect(screen.getByRole("alert").textContent).toBe("");
  press("Submit");
  expect(onSubmit).toHaveBeenCalledWith("");
});

test("the back button and a press beside the dialog close a notice, but no other dialog", async () => {
  const onCancel = vi.fn();
  const dialog = (isNotice: boolean) => <ConfirmDialog isOpen isNotice={isNotice} onCancel={onCancel} />;
  const { rerender } = render(dialog(false), { wrapper: OverlayHost });
  const pressBeside = () => fireEvent.click(screen.getByRole("alertdialog").firstElementChild!);
  const goBack = () => fireEvent.keyDown(document, { key: "Escape" });
  pressBeside();
  goBack();
  expect(onCancel).not.toHaveBeenCalled();

  rerender(dialog(true));
  goBack();
  expect(onCancel).toHaveBeenCalledTimes(1);
  pressBeside();
  // A press right after the opening may be the second one of a double tap: it does not close the dialog.
  expect(onCancel).toHaveBeenCalledTimes(1);
  await vi.waitFor(() => {
    pressBeside();
    expect(onCancel).toHaveBeenCalledTimes(2);
  });
});

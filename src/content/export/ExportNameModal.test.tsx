import { fireEvent, render, screen } from "@testing-library/react";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { useToastStore } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { i18n } from "@/texts";

import { testUser } from "../../../simulator/cloud/accountRecords";
import { ownAddress, type Cloud, startTestCloud } from "../../../vitest.cloud";
import { ExportNameModal } from "./ExportNameModal";

let cloud: Cloud;
const lookup = "GET /content/api/v1/mimic-dance/list-merged";
beforeAll(async () => {
  await i18n.changeLanguage("en");
  cloud = await startTestCloud(ownAddress);
  useUserStore.getState().setUser(testUser);
  return cloud.stop;
});
beforeEach(() => void (cloud.received.length = 0));

const asked = () => cloud.received.map(({ method, query }) => `${method} ${query.get("dance_name") ?? "all"}`);
const toastNow = () => useToastStore.getState().toast?.title;
const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));
const type = (value: string) => fireEvent.change(screen.getByRole("textbox"), { target: { value } });

function open(kind?: "imitation" | "teaching") {
  const [onClose, onSubmit] = [vi.fn(), vi.fn()];
  const dialog = (isOpen: boolean) => <ExportNameModal {...{ isOpen, kind, onClose, onSubmit }} />;
  const { rerender } = render(dialog(true), { wrapper: OverlayHost });
  return { onClose, onSubmit, close: () => rerender(dialog(false)) };
}

test.each([
  ["free", "imitation", " Hello ", undefined, ["Hello"], ["GET all"]],
  ["taken, but with other capitals", "imitation", "helloall", undefined, ["helloall"], ["GET all"]],
  ["taken, when the user cancels", "imitation", "HelloAll", "Cancel", [], ["GET all"]],
  ["taken, when the user overwrites it", "imitation", "HelloAll", "Overwrite", ["HelloAll"], ["GET all"]],
  ["taken by a dance, for a teaching", "teaching", "PartyTime", undefined, ["PartyTime"], []],
] as const)("exporting under a name that is %s", async (_, kind, name, answer, handedOn, calls) => {
  const { onClose, onSubmit } = open(kind);
  type(name);
  press("Export");
  if (answer) {
    await screen.findByText("This name already exists. Overwrite?");
    fireEvent.click(screen.getAllByRole("button", { name: answer }).at(-1)!);
  }
  await vi.waitFor(() => expect(onClose).toHaveBeenCalledOnce());
  expect(onSubmit.mock.calls.flat()).toEqual(handedOn);
  expect(asked()).toEqual(calls);
});

test("an imitation does not get the name of a choreography, and the user can type another one", async () => {
  const { onClose, onSubmit } = open();
  type("橱窗周末表演");
  press("Export");
  await vi.waitFor(() => expect(toastNow()).toMatch(/^Another kind of work has this name/));
  expect([onClose.mock.calls, onSubmit.mock.calls]).toEqual([[], []]);
});

test.each([
  ["fails", { status: 500 }],
  ["returns no list", { body: { code: 0 } }],
])("if the check of the name %s, the dialog stays open, and the user can try again", async (_, reply) => {
  const { onClose, onSubmit } = open();
  cloud.answer(lookup, reply);
  type("Hello");
  press("Export");
  await vi.waitFor(() => expect(asked()).toHaveLength(1));
  await vi.waitFor(() => expect(screen.getByRole("button", { name: "Export" }).ariaDisabled).not.toBe("true"));
  expect([onClose.mock.calls, onSubmit.mock.calls]).toEqual([[], []]);
  cloud.recover(lookup);
  press("Export");
  await vi.waitFor(() => expect(onSubmit).toHaveBeenCalledExactlyOnceWith("Hello"));
});

test("the name that was checked is exported, even if the user types on; closing the dialog cancels the export", async () => {
  const first = open();
  type("Hello");
  press("Export");
  type("HelloAll");
  await vi.waitFor(() => expect(first.onSubmit).toHaveBeenCalledExactlyOnceWith("Hello"));

  press("Export");
  first.close();
  await vi.waitFor(() => expect(asked()).toHaveLength(2));
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(first.onSubmit).toHaveBeenCalledOnce();
  expect(screen.queryByText("This name already exists. Overwrite?")).toBeNull();
});

test("a name has at most ten characters, and only letters and digits", () => {
  open();
  type("Hello everybody");
  expect(screen.getByText("10/10")).toBeTruthy();
  expect(screen.getByRole("alert").textContent).toContain("Only letters");
  type("   ");
  expect(screen.queryByRole("alert")).toBeNull();
  expect(screen.getByRole("button", { name: "Export" }).ariaDisabled).toBe("true");
});

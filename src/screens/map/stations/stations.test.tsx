import { act, fireEvent, render, renderHook, screen } from "@testing-library/react";
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from "vitest";

import { type Simulated, startSimulated } from "@/content/run/simulated";
import { pause } from "@/core/flow";
import { OverlayHost } from "@/core/overlays/Overlay";
import { useBottomMessages } from "@/core/overlays/showTip";
import { i18n } from "@/texts";

import { route, router } from "../../../../vitest.router";
import { emptyForm } from "./formRules";
import { InfoModal } from "./InfoModal";
import { StationCreate } from "./StationCreate";
import { useStation } from "./useStation";

const { robot, told, stop }: Simulated = await startSimulated();
beforeAll(() => i18n.changeLanguage("en"));
afterAll(() => stop());

test("a guide point that could not be saved keeps its entries, and can be submitted again", async () => {
  Object.assign(route, { params: { type: "edit", id: "Foyer", mapId: "City Museum, floor 1" } });
  onTestFinished(() => void Object.assign(route, { params: {} }));
  render(
    <OverlayHost>
      <StationCreate />
    </OverlayHost>,
  );
  const ok = screen.getByRole("button", { name: "OK" });
  await vi.waitFor(() => expect(ok.getAttribute("aria-disabled")).not.toBe("true"));
  const submit = async (old: string, name: string) => {
    fireEvent.click(ok);
    const field = await screen.findByRole<HTMLInputElement>("textbox", { name: "Name" });
    expect(field.value).toBe(old);
    fireEvent.change(field, { target: { value: name } });
    await act(() => pause(400));
    fireEvent.click(screen.getByText("Submit"));
  };
  const tips = () => useBottomMessages.getState().tips.map(({ title }) => title);
  robot.answer("request_save_task", { result: "fail" });
  await submit("Foyer", "Entrance");
  await vi.waitFor(() => expect(tips()).toContain("Failed to add guide point"));
  expect(router.back).not.toHaveBeenCalled();
  robot.recover("request_save_task");
  told();
  await submit("Entrance", "Mirrors");
  await vi.waitFor(() => expect(router.back).toHaveBeenCalled());
  expect(told().filter((command) => !command.startsWith("action_list"))).toEqual(["save_task Mirrors [object Object]"]);
});

test("a new guide point moves in steps of 0.1 metres, and can be rotated past the top", () => {
  const { result } = renderHook(() => useStation("add", ""));
  const controls = () => result.current.controls;
  act(() => controls().onMove("up"));
  expect(result.current.point).toBeUndefined();
  act(() => result.current.place(1, 2));
  act(() => controls().onMove("up"));
  act(() => controls().onMove("left"));
  expect(result.current.point).toEqual({ x: expect.closeTo(0.9), y: expect.closeTo(2.1) });
  const angles = (["left", "right", "right"] as const).map((side) => {
    act(() => controls().onRotate(side));
    return controls().angle;
  });
  expect(angles).toEqual([355, 0, 5]);
  act(() => controls().onAngleChange(360));
  act(() => controls().onRotate("right"));
  expect(controls().angle).toBe(5);
});

test("a press outside the form closes it only if nothing was changed; errors are shown at the fields", async () => {
  const [onClose, onConfirm] = [vi.fn(), vi.fn()];
  render(<InfoModal type="add" onClose={onClose} onConfirm={onConfirm} />, { wrapper: OverlayHost });
  const beside = () => fireEvent.click(screen.getByRole("alertdialog").firstElementChild!);
  const name = screen.getByRole("textbox", { name: "Name" });
  await pause(400);
  fireEvent.change(name, { target: { value: "x".repeat(21) } });
  beside();
  expect(onClose).not.toHaveBeenCalled();
  const submit = () => fireEvent.click(screen.getByText("Submit"));
  submit();
  expect(screen.getByText("Name cannot exceed 20 characters")).toBeTruthy();
  fireEvent.change(name, { target: { value: "" } });
  submit();
  expect(screen.getByText("Please enter name")).toBeTruthy();
  beside();
  expect(onClose).toHaveBeenCalledOnce();
  fireEvent.change(name, { target: { value: "Desk" } });
  submit();
  expect(onConfirm).toHaveBeenCalledWith({ ...emptyForm, name: "Desk" });
});

test("the motion of a guide point can be removed", async () => {
  const onConfirm = vi.fn();
  const stored = { ...emptyForm, name: "Desk", action: "bow" };
  render(<InfoModal type="edit" initialData={stored} onClose={() => {}} onConfirm={onConfirm} />, {
    wrapper: OverlayHost,
  });
  fireEvent.click(screen.getByRole("button", { name: "Action" }));
  fireEvent.click(await screen.findByRole("menuitem", { name: "None" }));
  expect(screen.getByText("Please Select Action")).toBeTruthy();
  fireEvent.click(screen.getByText("Submit"));
  expect(onConfirm).toHaveBeenCalledWith({ ...stored, action: "" });
});

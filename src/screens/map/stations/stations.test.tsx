import { act, fireEvent, render, renderHook, screen } from "@testing-library/react";
import { afterAll, beforeAll, expect, test, vi } from "vitest";

import { type Simulated, startSimulated } from "@/content/run/simulated";
import { pause } from "@/core/flow";
import { OverlayHost } from "@/core/overlays/Overlay";
import { i18n } from "@/texts";

import { emptyForm } from "./formRules";
import { InfoModal } from "./InfoModal";
import { useStation } from "./useStation";

const { robot, stop }: Simulated = await startSimulated();
beforeAll(() => i18n.changeLanguage("en"));
afterAll(() => stop());

test("a stored guide point can be changed only after it was read", async () => {
  robot.manner("request_get_all_task_detail", { delayMs: 300 });
  const { result } = renderHook(() => useStation("edit", "Foyer"));
  act(() => result.current.place(5, 5));
  act(() => result.current.controls.onRotate("left"));
  expect(result.current.station).toBeUndefined();
  await vi.waitFor(() => expect(result.current.station?.values?.broadcast).toBe("This is Foyer."));
  const { point, angle } = result.current.station!;
  expect([point!.x, point!.y, Math.round(angle)]).toEqual([expect.closeTo(0), expect.closeTo(0), 0]);
});

test("a new guide point moves in steps of 0.1 metres, but not off the map, and can be rotated past the top", () => {
  const { result } = renderHook(() => useStation("add", ""));
  const controls = () => result.current.controls;
  act(() => controls().onMove("up"));
  expect(result.current.station?.point).toBeUndefined();
  act(() => result.current.place(1, 2));
  act(() => controls().onMove("up"));
  act(() => controls().onMove("left"));
  expect(result.current.station?.point).toEqual({ x: expect.closeTo(0.9), y: expect.closeTo(2.1) });
  // On the left edge of the map.
  const map = { originX: 0.9, originY: 0, imageWidth: 100, imageHeight: 100, resolution: 0.05 };
  act(() => controls().onMove("left", map));
  expect(result.current.station?.point?.x).toBeCloseTo(0.9);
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

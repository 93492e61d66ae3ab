import { act, renderHook } from "@testing-library/react";
import { Image } from "react-native";
import { afterAll, expect, test, vi } from "vitest";

import { type Simulated, startSimulated } from "@/content/run/simulated";

import { useRobotMap } from "./useRobotMap";

const { robot, stop }: Simulated = await startSimulated();
afterAll(() => stop());

test("the previous map disappears while the next one is loaded; missing values get their defaults", async () => {
  // jsdom loads no pictures.
  vi.spyOn(Image, "getSize").mockImplementation(((_: string, found: (width: number, height: number) => void) =>
    found(400, 300)) as typeof Image.getSize);
  const { result, rerender } = renderHook(useRobotMap, { initialProps: "Showroom" });
  await vi.waitFor(() => expect(result.current?.pngUrl).toMatch(/\/maps\/Showroom\.png\?t=\d+$/));

  const [originX, originY] = robot.maps.get("Showroom")!.origin;
  expect(result.current).toMatchObject({ originX, originY });

  robot.answer("request_download_map", { result: "success", png_url: "http://x/a.png", yaml_data: { origin: "?" } });
  act(() => rerender("Depot"));
  expect(result.current).toBeUndefined();
  const size = { imageWidth: 400, imageHeight: 300 };
  await vi.waitFor(() => expect(result.current).toMatchObject({ ...size, originX: 0, originY: 0, resolution: 0.05 }));

  robot.answer("request_download_map", { result: "success", png_url: { no: "text" } });
  act(() => rerender("Garden hall"));
  await act(() => new Promise((resolve) => setTimeout(resolve, 200)));
  expect(result.current).toBeUndefined();
});

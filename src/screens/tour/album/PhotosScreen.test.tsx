import { QueryClientProvider } from "@tanstack/react-query";
import { act, render, screen } from "@testing-library/react";
import { afterAll, beforeEach, expect, test, vi } from "vitest";

import { pause } from "@/core/flow";
import { queryClient } from "@/core/http/queryClient";
import { OverlayHost } from "@/core/overlays/Overlay";
import { useToastStore } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { useRobotStore } from "@/robot-link";

import { testUser } from "../../../../simulator/cloud/accountRecords";
import { ownAddress, startTestCloud } from "../../../../vitest.cloud";
import { PhotosScreen } from "./PhotosScreen";

const list = "GET /main/api/common/listall";
const cloud = await startTestCloud(ownAddress);
const logged = (["log", "info", "warn", "error"] as const).map((level) => vi.spyOn(console, level));
afterAll(() => cloud.stop());

beforeEach(() => {
  cloud.recover(list);
  queryClient.clear();
  useUserStore.getState().setUser(testUser);
  useToastStore.setState({ toast: undefined });
});

const join = (accid: string) => act(() => useRobotStore.getState().report({ accid }));
function open(accid: string) {
  join(accid);
  render(
    <QueryClientProvider client={queryClient}>
      <OverlayHost>
        <PhotosScreen />
      </OverlayHost>
    </QueryClientProvider>,
  );
}
const tiles = () => screen.queryAllByRole("button", { name: "View image fullscreen" }).length;
const photos = (count: number) =>
  Array.from({ length: count }, (_, i) => ({ signedURL: `http://cloud/${i}?signature=1` }));

test("the photos of the user's own robot are shown; their addresses are not logged", async () => {
  open("HU_Q73_01_001");
  await vi.waitFor(() => expect(tiles()).toBe(18));
  expect(JSON.stringify(logged.flatMap(({ mock }) => mock.calls))).not.toMatch(/content\/files|signature/);
});

test.each<[string, object, number, string | undefined]>([
  ["entries without an address", { files: JSON.stringify([{}, null, ...photos(2), { signedURL: 7 }]) }, 2, undefined],
  ["none with an address", { files: "[{}]" }, 0, undefined],
  ["no list", { files: "{}" }, 0, "No information yet"],
  ["not JSON", { files: "<html>" }, 0, "No information yet"],
  ["nothing", {}, 0, "No information yet"],
])("the album after a reply with %s", async (_, body, count, text) => {
  cloud.answer(list, { body });
  open("HU_Q73_01_001");
  await vi.waitFor(() => expect(screen.queryByText("Loading...")).toBeNull());
  expect(tiles()).toBe(count);
  expect(screen.queryByText(/yet|failed/)?.textContent).toBe(text);
});

test("the photos of another user's robot are not shown", async () => {
  open("HU_Q73_01_099");
  await screen.findByText("Loading failed");
  expect(useToastStore.getState().toast?.title).toBe("This robot is not bound to your account");
});

test("only the latest request fills the album", async () => {
  cloud.answer(list, async ({ query }) => {
    const isFirst = query.get("device") === "HU_Q73_01_001";
    await pause(isFirst ? 400 : 100);
    return { body: { files: JSON.stringify(photos(isFirst ? 5 : 1)) } };
  });
  open("HU_Q73_01_001");
  await vi.waitFor(() => expect(cloud.received.at(-1)!.query.get("device")).toBe("HU_Q73_01_001"));
  join("HU_W84_01_014");
  await vi.waitFor(() => expect(tiles()).toBe(1));
  await act(() => pause(500));
  expect(tiles()).toBe(1);
});

import { act, fireEvent, render, renderHook, screen } from "@testing-library/react";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { useUserStore } from "@/core/useUserStore";
import { i18n } from "@/texts";

import { type Cloud, startTestCloud } from "../../../vitest.cloud";
import { route, router } from "../../../vitest.router";
import { SessionExpiredDialog } from "./SessionExpiredDialog";
import { useSignInFirst } from "./useSignInFirst";
import { useSyncUserInfo } from "./useSyncUserInfo";

const endpoint = "GET /main/api/v1/users/me";
const before = { nickName: "Before" };

let cloud: Cloud;
beforeAll(async () => {
  await i18n.changeLanguage("en");
  await vi.waitFor(() => expect(useUserStore.getState()._hasHydrated).toBe(true));
  cloud = await startTestCloud();
  return cloud.stop;
});
beforeEach(() => {
  cloud.received.length = 0;
  useUserStore.setState({ token: "t1", phonenumber: "kim@example.com", userInfo: before, isSessionExpired: false });
});

const known = { body: { data: { user: { nickName: "Kim" } } } };
test.each([
  ["a profile", known, { nickName: "Kim" }, false],
  [
    "an odd profile",
    { body: { data: { user: { nickName: {}, email: "kim@example.com" } } } },
    { email: "kim@example.com" },
    false,
  ],
  ["no profile", { body: { data: {} } }, { phonenumber: "kim@example.com" }, false],
  ["nonsense", { body: [] }, null, false],
  ["a failure", { status: 500 }, null, false],
  ["an expired login", { status: 401 }, before, true],
])("what the app knows about the user after a reply with %s", async (_, answer, userInfo, isSessionExpired) => {
  cloud.answer(endpoint, answer);
  renderHook(useSyncUserInfo);
  await vi.waitFor(() => {
    const state = useUserStore.getState();
    expect([state.userInfo === before, state.isSessionExpired]).toEqual([isSessionExpired, isSessionExpired]);
  });
  expect(useUserStore.getState().userInfo).toEqual(userInfo);
});

test("without an account, no profile is requested", () => {
  useUserStore.setState({ phonenumber: null });
  renderHook(useSyncUserInfo);
  expect(useUserStore.getState().userInfo).toBeNull();
  expect(cloud.received).toEqual([]);
});

test.each([
  ["profile", { body: { data: { user: { nickName: "Old" } } } }],
  ["refusal", { status: 401 }],
])("a late %s does not affect the next login", async (_, oldAnswer) => {
  let answerOld = () => {};
  const old = new Promise<void>((resolve) => (answerOld = resolve));
  cloud.answer(endpoint, async ({ token }) => {
    if (token !== "t1") return known;
    await old;
    return oldAnswer;
  });
  renderHook(useSyncUserInfo);
  await vi.waitFor(() => expect(cloud.received).toHaveLength(1));
  useUserStore.getState().setUser({ token: "t2", phonenumber: "kim@example.com" });
  await vi.waitFor(() => expect(useUserStore.getState().userInfo).toEqual({ nickName: "Kim" }));

  answerOld();
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(useUserStore.getState()).toMatchObject({ userInfo: { nickName: "Kim" }, isSessionExpired: false });
});

test("the user can keep an expired login, or go on to sign-in", () => {
  route.segments = ["(home)", "home"];
  renderHook(useSignInFirst);
  render(<SessionExpiredDialog />, { wrapper: OverlayHost });
  act(() => useUserStore.getState().setSessionExpired(true));
  fireEvent.click(screen.getByText("Cancel"));
  expect(screen.queryByRole("alertdialog")).toBeNull();
  expect(useUserStore.getState().token).toBe("t1");
  expect(router.replace).not.toHaveBeenCalled();

  act(() => useUserStore.getState().setSessionExpired(true));
  fireEvent.click(screen.getByText("OK"));
  expect(screen.queryByRole("alertdialog")).toBeNull();
  expect(useUserStore.getState().token).toBeNull();
  expect(router.dismissAll).toHaveBeenCalled();
  expect(router.replace).toHaveBeenCalledWith("/(auth)/login");
});

import { act, fireEvent, render, screen, within } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";

import { importedSongs } from "@/content/importedSongs";
import { OverlayHost } from "@/core/overlays/Overlay";
import { useToastStore } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { useRobotStore } from "@/robot-link";
import { i18n } from "@/texts";

import { type Cloud, startTestCloud } from "../../../vitest.cloud";
import { AccountSecurityPage } from "./AccountSecurityPage";

const [current, next] = ["kim@example.com", "lee@example.com"];
const rebind = "POST /main/api/v1/users/me/rebind/:kind";

let cloud: Cloud;
beforeEach(async () => {
  await i18n.changeLanguage("en");
  cloud = await startTestCloud();
  const account = { email: current, password: "robot1234" };
  cloud.accounts.accounts.add(account);
  const { token } = cloud.accounts.signIn(account);
  useUserStore.setState({ token, phonenumber: current, userInfo: { email: current } });
  useToastStore.setState({ toast: undefined });
  render(<AccountSecurityPage />, { wrapper: OverlayHost });
  return cloud.stop;
});

const press = (text: string) => fireEvent.click(screen.getAllByText(text).at(-1)!);
const says = (text: string) => vi.waitFor(() => expect(useToastStore.getState().toast?.title).toBe(text));
const asked = (path: string) => cloud.received.filter((call) => call.path.endsWith(path));
const token = () => useUserStore.getState().token;

async function enterCode(count: number, identifier: string) {
  await screen.findByText(`Email code sent to ${identifier}`);
  await vi.waitFor(() => expect(asked("verification-codes")).toHaveLength(count));
  await says("Verification code sent");
  const [cell] = screen.getAllByRole("textbox");
  fireEvent.change(cell!, { target: { value: cloud.accounts.latestCode(identifier) } });
  press("Submit");
}
async function rebindAccount() {
  press("Change");
  await enterCode(1, current);
  fireEvent.change(await screen.findByPlaceholderText("Enter new email account"), { target: { value: next } });
  press("Verify and bind email account");
  await enterCode(2, next);
}

test("if changing the account fails, the next try sends the same two proofs; the user's songs move to the new account", async () => {
  await importedSongs.save(current, [{ id: "song" }]);
  cloud.answer(rebind, { status: 500 });
  await rebindAccount();
  await says("Request failed (500)");
  expect(cloud.accounts.signedIn(token()!)?.email).toBe(current);

  cloud.recover(rebind);
  press("Submit");
  await says("Email account changed");
  const [first, second] = asked("rebind/email").map(({ body }) => body);
  expect(second).toEqual(first);
  expect(first.currentVerificationToken).toBeTruthy();
  expect(asked("verify")).toHaveLength(2);
  expect(useUserStore.getState()).toMatchObject({ phonenumber: next, userInfo: { email: next } });
  expect(cloud.accounts.signedIn(token()!)?.email).toBe(next);
  expect(screen.getByText(next)).toBeTruthy();
  await vi.waitFor(() => expect(screen.queryByRole("alertdialog")).toBeNull());
  await vi.waitFor(async () => expect(await importedSongs.load(next)).toEqual([{ id: "song" }]));
});

/** Changes the e-mail address. The server answers the final request when the returned function is called. */
async function rebindSlowly() {
  let answer = () => {};
  const told = new Promise<void>((resolve) => (answer = resolve));
  cloud.answer(rebind, async () => {
    await told;
    return { body: { data: { session: { token: "new" } } } };
  });
  await rebindAccount();
  await vi.waitFor(() => expect(asked("rebind/email")).toHaveLength(1));
  return answer;
}

test("if the dialog is closed during the final request, the new login is stored, and a dialog that was opened since stays open", async () => {
  const answer = await rebindSlowly();
  press("Submit");
  fireEvent.click(screen.getByLabelText("Close"));
  press("Reset password");
  answer();
  await vi.waitFor(() => expect(token()).toBe("new"));
  expect(asked("rebind/email")).toHaveLength(1);
  expect(screen.getByRole("alertdialog")).toBeTruthy();
});

test("a late answer changes nothing if another user has signed in meanwhile", async () => {
  const answer = await rebindSlowly();
  act(() => useUserStore.getState().setUser({ token: "another", phonenumber: next }));
  answer();
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(token()).toBe("another");
});

test("if a code could not be sent, the dialog does not say that it was", async () => {
  cloud.answer("POST /main/api/v1/auth/verification-codes", { status: 500 });
  press("Reset password");
  await says("Request failed (500)");
  expect(within(screen.getByRole("alertdialog")).getByText(current)).toBeTruthy();
});

test("if the dialog is closed while a code is checked, no other dialog opens", async () => {
  press("Change");
  cloud.delay(50);
  await enterCode(1, current);
  fireEvent.click(screen.getByLabelText("Close"));
  await vi.waitFor(() => expect(asked("verify")).toHaveLength(1));
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(screen.queryByRole("alertdialog")).toBeNull();
});

test.each([
  [true, "Walk", false],
  [true, "", false],
  [true, "ZeroTorque", true],
  [true, "LieDown", false],
  [false, "Walk", true],
])(
  "with a robot that is connected (%s) in the state %j, the user can log out: %s",
  (isConnected, robotStatus, isAsked) => {
    const { robot } = useRobotStore.getState();
    act(() => useRobotStore.setState({ robot: { ...robot, isConnected, robotStatus } }));
    press("Log out");
    expect(!!screen.queryByRole("alertdialog")).toBe(isAsked);
    act(() => useRobotStore.setState({ robot }));
  },
);

test("logging out signs the user out on this device, even if the server does not answer", async () => {
  cloud.answer("POST /main/api/v1/auth/logout", undefined);
  press("Log out");
  press("OK");
  await says("Logged out successfully");
  expect(useUserStore.getState()).toMatchObject({ token: null, phonenumber: null, userInfo: null });
});

import { beforeEach, expect, test, vi } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { settings } from "@/platform/settings";
import { i18n } from "@/texts";

import { type Cloud, startTestCloud } from "../../../vitest.cloud";
import { createSignIn, type SignIn } from "./signIn";
import type { SignInState, SignInStep } from "./signInState";

const known = "13800000000";
const unknown = "13900000000";
const isregister = "POST /main/api/v1/auth/isregister";
const captcha = "/api/v1/security/captcha/challenges";

let cloud: Cloud;
let signIn: SignIn;
const onSignedIn = vi.fn();
const state = () => signIn.store.getState();
const toast = () => useToastStore.getState().toast?.title;
const becomes = (expected: Partial<SignInState>) => vi.waitFor(() => expect(state()).toMatchObject(expected));
const isSignedIn = (account: string) =>
  vi.waitFor(() => {
    expect(onSignedIn).toHaveBeenCalledTimes(1);
    const { token, phonenumber } = useUserStore.getState();
    expect(phonenumber).toBe(account);
    expect(cloud.accounts.signedIn(token!)).toBe(cloud.accounts.find(account));
  });
const asked = () => cloud.received.map(({ path }) => path.split("/").at(-1));

beforeEach(async () => {
  await i18n.changeLanguage("en");
  cloud = await startTestCloud();
  useUserStore.getState().clearUser();
  useToastStore.setState({ toast: undefined });
  onSignedIn.mockClear();
  signIn = createSignIn(onSignedIn);
  return () => {
    signIn.stop();
    cloud.stop();
  };
});

/** Enters an account, and waits for the next step. */
async function enter(account: string, step: SignInStep = "VERIFY_LOGIN") {
  signIn.edit({ phone: account, agreed: true });
  signIn.next();
  await becomes({ step });
}
async function receiveCode(account: string) {
  await signIn.sendCode();
  signIn.edit({ verifyCode: cloud.accounts.latestCode(account)! });
}
async function solvePuzzle(identifier: string) {
  cloud.accounts.puzzle.hasSecretKey = false;
  const post = async (path: string, body: object) => {
    const reply = await fetch(settings.mainServerUrl + path, { method: "POST", body: JSON.stringify(body) });
    return (await reply.json()).data;
  };
  const { challengeId, payload } = await post(captcha, { purpose: "signUp", identifier });
  const pointJson = JSON.stringify({ x: cloud.accounts.puzzle.x + 5, y: 5 });
  const { captchaToken } = await post(`${captcha}/${challengeId}/verify`, { pointJson, token: payload.token });
  signIn.passCaptcha(captchaToken);
  await becomes({ step: "VERIFY_LOGIN" });
}

test("a known number signs in with a code; a wrong code can be corrected", async () => {
  await enter(known);
  await receiveCode(known);
  const { verifyCode } = state();
  signIn.edit({ verifyCode: verifyCode === "000000" ? "111111" : "000000" });
  signIn.next();
  await vi.waitFor(() => expect(toast()).toBe("Wrong verification code"));
  signIn.edit({ verifyCode });
  signIn.next();
  await isSignedIn(known);
  expect(toast()).toBe("Logged in successfully");
});

test("a new number registers with a puzzle, a code and a password", async () => {
  await enter(unknown, "SLIDE_VERIFY");
  await solvePuzzle(unknown);
  await receiveCode(unknown);
  signIn.next();
  await becomes({ step: "SET_PASSWORD" });

  // After going back, another code can be sent without a new puzzle.
  signIn.back();
  expect(state()).toMatchObject({ step: "VERIFY_LOGIN", verifyCode: "" });
  await receiveCode(unknown);
  signIn.next();
  await becomes({ step: "SET_PASSWORD" });
  signIn.edit({ password: "robot5678" });
  signIn.next();
  await isSignedIn(unknown);
  expect(toast()).toBe("Registered and logged in successfully");
});

test("a forgotten password can be replaced", async () => {
  signIn.edit({ phone: known });
  await becomes({ isRegistered: true });
  signIn.enterPassword();
  signIn.edit({ password: "wrong1234" });
  signIn.next();
  await vi.waitFor(() => expect(toast()).toBe("Wrong account or password"));
  expect(state()).toMatchObject({ step: "PASSWORD_LOGIN", password: "wrong1234" });

  signIn.forgotPassword();
  expect(state()).toMatchObject({ step: "FORGOT_PASSWORD", purpose: "passwordReset", password: "" });
  await receiveCode(known);
  signIn.next();
  await becomes({ step: "SET_PASSWORD_FORGOT" });
  signIn.edit({ password: "robot5678" });
  signIn.next();
  await isSignedIn(known);
  expect(cloud.accounts.find(known)?.password).toBe("robot5678");
});

test("if the request after checking a code fails, the next try does not check the code again", async () => {
  await enter(known);
  await receiveCode(known);
  cloud.answer(isregister, { status: 500 });
  signIn.next();
  await vi.waitFor(() => expect(toast()).toBe("Request failed (500)"));
  cloud.recover(isregister);
  signIn.next();
  await isSignedIn(known);
  expect(asked().filter((path) => path === "verify")).toHaveLength(1);
});

test("pressing twice sends only one request", async () => {
  cloud.delay(100);
  await enter(known);
  await receiveCode(known);
  signIn.next();
  signIn.next();
  await isSignedIn(known);
  expect(asked().slice(-3)).toEqual(["verify", "isregister", "sessions"]);
  expect(toast()).toBe("Logged in successfully");
});

test("an answer counts only for the step and the account that it was requested for", async () => {
  cloud.delay(100);
  signIn.edit({ phone: known, agreed: true });
  signIn.next();
  signIn.edit({ phone: "" });
  await vi.waitFor(() => expect(asked()).toEqual(["isregister", "isregister"]));
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(state()).toMatchObject({ step: "PHONE_INPUT", isRegistered: false });

  signIn.edit({ phone: known });
  await becomes({ isRegistered: true });
  signIn.enterPassword();
  signIn.edit({ password: "robot1234" });
  signIn.next();
  signIn.back();
  await vi.waitFor(() => expect(asked()).toContain("sessions"));
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(onSignedIn).not.toHaveBeenCalled();
  expect(useUserStore.getState().token).toBeNull();
});

test("the user can sign in with a password only after the server has confirmed the number", async () => {
  cloud.answer(isregister, { status: 500 });
  signIn.edit({ phone: known });
  await vi.waitFor(() => expect(toast()).toBe("Request failed (500)"));
  expect(state().isRegistered).toBe(false);
  cloud.recover(isregister);
  signIn.edit({ phone: "" });
  signIn.edit({ phone: known });
  await becomes({ isRegistered: true });
});

test("if no other code can be sent, the previous one still works, even if the user left its step while it was being sent", async () => {
  await enter(known);
  cloud.delay(100);
  const sending = signIn.sendCode();
  signIn.back();
  await sending;
  cloud.delay(0);
  cloud.answer("POST /main/api/v1/auth/verification-codes", { status: 429 });
  signIn.next();
  await becomes({ step: "VERIFY_LOGIN" });
  await receiveCode(known);
  signIn.next();
  await isSignedIn(known);
});

test("the user can't continue without the agreement, or with an invalid address", async () => {
  signIn.switchAccount();
  signIn.edit({ email: "kim..lee@example.com" });
  await vi.waitFor(() => expect(asked()).toEqual(["isregister"]));
  signIn.edit({ agreed: true });
  signIn.next();
  expect(state()).toMatchObject({ step: "EMAIL_INPUT", error: "auth.emailInvalid" });
  signIn.edit({ email: "kim@example.com", agreed: false });
  signIn.next();
  await vi.waitFor(() => expect(asked()).toEqual(["isregister", "isregister"]));
  expect(state()).toMatchObject({ step: "EMAIL_INPUT", error: undefined });

  signIn.edit({ agreed: true });
  signIn.switchAccount();
  expect(state()).toMatchObject({ step: "PHONE_INPUT", email: "", agreed: true });
});

import { beforeAll, beforeEach, expect, test } from "vitest";

import { useUserStore } from "@/core/useUserStore";
import { i18n } from "@/texts";

import { type Cloud, startTestCloud } from "../../../vitest.cloud";
import { authApi, type CodePurpose } from "./authApi";

const phone = "13900000000";
const email = "kim@example.com";
const [password, verificationToken] = ["robot1234", "proof"];

let cloud: Cloud;
beforeAll(async () => {
  await i18n.changeLanguage("en");
  cloud = await startTestCloud();
  return cloud.stop;
});
beforeEach(() => void (cloud.received.length = 0));

test.each([
  [() => authApi.isRegister({ phone: ` ${phone} `, email: " " }), "isregister", { phoneNumber: phone }],
  [
    () => authApi.getVerifyCode({ phone, captchaToken: "" }),
    "codes",
    { purpose: "signIn", channel: "sms", phoneNumber: phone },
  ],
  [
    () => authApi.getVerifyCode({ email, purpose: "signUp", captchaToken: "c" }),
    "codes",
    { purpose: "signUp", channel: "email", email, captchaToken: "c" },
  ],
  [() => authApi.verifyCode("a/b?c", "123456"), "/verification-codes/a%2Fb%3Fc/verify", { code: "123456" }],
  [
    () => authApi.login({ phone, password, verificationToken }),
    "sessions",
    { loginId: phone, loginMethod: "password", password },
  ],
  [
    () => authApi.login({ email, password: "", verificationToken }),
    "sessions",
    { loginId: email, loginMethod: "verificationCode", verificationToken },
  ],
  [
    () => authApi.resetPassword({ email, password, verificationToken }),
    "password",
    { email, newPassword: password, verificationToken },
  ],
  [() => authApi.modifyNickName({ nickName: "Lee" }), "me", { nickname: "Lee" }],
  [
    () => authApi.rebind({ newIdentifier: email, verificationToken, currentVerificationToken: "" }),
    "rebind/email",
    { newEmail: email, verificationToken },
  ],
  [
    () => authApi.rebind({ newIdentifier: phone, verificationToken, currentVerificationToken: "old" }),
    "rebind/phone",
    { newPhoneNumber: phone, verificationToken, currentVerificationToken: "old" },
  ],
])("%s", async (call, path, body) => {
  await call().catch(() => {});
  expect(cloud.received).toHaveLength(1);
  expect(cloud.received[0]!.path).toMatch(new RegExp(`${path.replaceAll("?", "\\?")}$`));
  expect(cloud.received[0]!.body).toEqual(body);
});

test.each([
  { phone, email },
  { phone: " ", email: "" },
])("an account has either a phone number or an e-mail address, not %j", async (both) => {
  await expect(authApi.isRegister(both)).rejects.toThrow("AUTH_FLOW_ERROR");
  expect(cloud.received).toEqual([]);
});

test("a login without a token is a failure", async () => {
  cloud.answer("POST /main/api/v1/auth/sessions", { body: { data: { session: { token: "" } } } });
  await expect(authApi.login({ phone, password })).rejects.toThrow("The reply has no session");
});

test("logging out ends the right session, even if the stored login is deleted right after the call", async () => {
  const { token } = cloud.accounts.signIn(cloud.accounts.find("13800000000")!);
  useUserStore.getState().setUser({ token, phonenumber: phone });
  const loggingOut = authApi.logout();
  useUserStore.getState().clearUser();
  await loggingOut;
  expect(cloud.accounts.signedIn(token)).toBeUndefined();
});

test("changing the phone number takes a code to each number, and deleting the account takes another one", async () => {
  const [current, next] = ["13800000000", "13700000000"];
  const account = cloud.accounts.find(current)!;
  const hold = ({ token }: { token: string }) => useUserStore.getState().setUser({ token, phonenumber: phone });
  const prove = async (phone: string, purpose: CodePurpose) => {
    const { uuid } = await authApi.getVerifyCode({ phone, purpose });
    return (await authApi.verifyCode(uuid, cloud.accounts.latestCode(phone)!)).verificationToken;
  };
  hold(cloud.accounts.signIn(account));
  const currentVerificationToken = await prove(current, "rebindPhone");
  const verificationToken = await prove(next, "rebindPhone");
  await expect(authApi.rebind({ newIdentifier: next, verificationToken })).rejects.toThrow("expired");
  hold(await authApi.rebind({ newIdentifier: next, verificationToken, currentVerificationToken }));
  expect(cloud.accounts.find(next)).toBe(account);

  await authApi.cancelAccount({ verificationToken: await prove(next, "accountDeletion") });
  expect(cloud.accounts.find(next)).toBeUndefined();
  expect(await authApi.isRegister({ phone: next })).toEqual({ eligible: true });
});

test("after requesting too many codes, the user is told how long to wait", async () => {
  const ask = () => authApi.getVerifyCode({ email });
  for (let i = 0; i < 5; i++) await ask();
  await expect(ask()).rejects.toThrow(/^Too many requests\. Please try again in \d+s$/);
});

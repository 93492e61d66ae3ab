import { isValidPassword } from "@/screens/auth/isValidPassword";

import type { Call } from "../service";
import { createAccountRecords } from "./accountRecords";
import { createCaptcha } from "./captcha";
import { createCodes, identifierIn, type Purpose } from "./codes";
import { createLimit, Refusal, withRefusals } from "./refusal";

const taken = () => new Refusal(409, ["Already registered", "该账号已被注册"]);
const unknown = () => new Refusal(404, ["This account does not exist", "账号不存在"]);

/** Accounts and their sessions. Codes and puzzles are checked here, never in the app. */
export function createAccounts() {
  const records = createAccountRecords();
  const { accounts, find, requireLogin, signIn, signOut } = records;
  const captcha = createCaptcha();
  const codes = createCodes(requireMayReceive);
  const { requireProof } = codes;
  const limitPasswords = createLimit(5, 60);

  function requireMayReceive(identifier: string, purpose: Purpose, call: Call) {
    if (purpose === "signUp" && !captcha.isPassed(call.body.captchaToken, identifier))
      throw new Refusal(400, ["Please solve the puzzle again", "请重新完成拼图验证"]);
    if (purpose === "passwordReset" && !find(identifier)) throw unknown();
    if (purpose === "accountDeletion" || purpose.startsWith("rebind")) {
      const owner = find(identifier);
      if (owner ? owner !== requireLogin(call) : purpose === "accountDeletion") throw taken();
    }
  }
  function requirePassword(password: unknown) {
    if (typeof password === "string" && isValidPassword(password)) return password;
    throw new Refusal(400, ["This password is too weak", "密码不符合要求"]);
  }

  const service = withRefusals({
    "POST /main/api/v1/auth/isregister": ({ body }) => ({ body: { data: { eligible: !find(identifierIn(body)) } } }),

    "POST /main/api/v1/auth/sessions": ({ body: { loginId, loginMethod, password, verificationToken } }) => {
      const account = find(loginId);
      if (loginMethod === "password") {
        limitPasswords(loginId);
        if (account?.password !== password) throw new Refusal(400, ["Wrong account or password", "账号或密码错误"]);
      } else requireProof(verificationToken, loginId, "signIn", "signUp");
      if (!account) throw unknown();
      return { body: { data: { session: signIn(account) } } };
    },

    "POST /main/api/v1/auth/accounts": ({ body }) => {
      const { phoneNumber, email, verificationToken } = body;
      requireProof(verificationToken, identifierIn(body), "signUp", "signIn");
      if (find(identifierIn(body))) throw taken();
      const account = { phonenumber: phoneNumber, email, nickName: "", password: requirePassword(body.password) };
      accounts.add(account);
      return { body: { data: { session: signIn(account) } } };
    },

    "PUT /main/api/v1/auth/password": ({ body }) => {
      const account = find(identifierIn(body));
      if (!account) throw unknown();
      requireProof(body.verificationToken, identifierIn(body), "passwordReset");
      account.password = requirePassword(body.newPassword);
      signOut(account);
      return { body: { data: { session: signIn(account) } } };
    },

    "POST /main/api/v1/auth/logout": ({ token }) => {
      records.sessions.delete(token ?? "");
      return {};
    },

    "GET /main/api/v1/users/me": (call) => {
      const { phonenumber, email, nickName } = requireLogin(call);
      return { body: { data: { user: { phonenumber, email, nickName } } } };
    },

    "PATCH /main/api/v1/users/me": (call) => {
      requireLogin(call).nickName = String(call.body.nickname);
      return {};
    },

    "POST /main/api/v1/users/me/rebind/:kind": (call) => {
      const account = requireLogin(call);
      const { newPhoneNumber, newEmail, verificationToken, currentVerificationToken } = call.body;
      const [field, identifier, purpose] =
        call.params.kind === "email"
          ? (["email", newEmail, "rebindEmail"] as const)
          : (["phonenumber", newPhoneNumber, "rebindPhone"] as const);
      if (find(identifier)) throw taken();
      requireProof(verificationToken, identifier, purpose);
      requireProof(currentVerificationToken, account[field] ?? "", purpose);
      account[field] = identifier;
      signOut(account);
      return { body: { data: { session: signIn(account) } } };
    },

    "POST /main/api/v1/users/me/deregistration": (call) => {
      const account = requireLogin(call);
      requireProof(call.body.verificationToken, account.phonenumber ?? account.email ?? "", "accountDeletion");
      signOut(account);
      accounts.delete(account);
      return {};
    },
  });

  return {
    service: { ...service, ...codes.service, ...captcha.service },
    ...records,
    latestCode: codes.latestFor,
    puzzle: captcha.puzzle,
  };
}

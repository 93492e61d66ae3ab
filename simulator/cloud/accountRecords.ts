import { randomUUID } from "node:crypto";

import type { Call } from "../service";
import { Refusal } from "./refusal";

export type Account = {
  phonenumber?: string;
  email?: string;
  nickName?: string;
  password: string;
  /** The key that the account's robots have stored. */
  accessKey?: string;
};
type Session = { account: Account; endsAt: number };

const SESSION_LIFE = 30 * 24 * 60 * 60_000;

/** The account that exists from the start. */
export const testUser = {
  phonenumber: "13800000000",
  nickName: "Kim",
  password: "robot1234",
  accessKey: "simulated-key",
  token: "simulated-login",
};

export type Records = ReturnType<typeof createAccountRecords>;

export function createAccountRecords() {
  const { token: testToken, ...testAccount } = testUser;
  const accounts = new Set<Account>([testAccount]);
  const sessions = new Map<string, Session>();

  const find = (identifier: string) =>
    [...accounts].find(({ phonenumber, email }) => identifier && [phonenumber, email].includes(identifier));

  /** The account that belongs to a login token, while its session lasts. */
  function signedIn(token: string | undefined) {
    const session = sessions.get(token ?? "");
    return session && session.endsAt > Date.now() ? session.account : undefined;
  }
  function requireLogin({ token }: Call) {
    const account = signedIn(token);
    if (!account) throw new Refusal(401, ["Please log in", "请先登录"]);
    return account;
  }
  /** The test user always has the same token, and so stays signed in when the simulator restarts. */
  function signIn(account: Account, token: string = account === testAccount ? testToken : randomUUID()) {
    sessions.set(token, { account, endsAt: Date.now() + SESSION_LIFE });
    return { token };
  }
  /** Ends every session of an account, on all its devices. */
  function signOut(account: Account) {
    for (const [token, session] of sessions) if (session.account === account) sessions.delete(token);
  }

  signIn(testAccount);
  return { accounts, sessions, find, signedIn, requireLogin, signIn, signOut };
}

import type { Service } from "./service";

export type Account = { phonenumber?: string; email?: string; nickName?: string; password: string };

/** The account that exists from the start. */
export const testUser = { phonenumber: "13800000000", nickName: "Kim", password: "robot1234", token: "simulated-login" };

/** Accounts and their sessions. */
export function createAccounts() {
  const { token, ...account } = testUser;
  /** Whom each login token belongs to. */
  const sessions = new Map<string, Account>([[token, account]]);

  const service: Service = {
    "GET /main/api/v1/users/me": ({ token }) => {
      const user = token && sessions.get(token);
      if (!user) return { status: 401, body: { message: "Please log in" } };
      const { password: _, ...profile } = user;
      return { body: { data: { user: profile } } };
    },
  };
  return { service, sessions };
}

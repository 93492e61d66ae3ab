import { pathSegment } from "@/core/http/pathSegment";
import { request, type RequestOptions } from "@/core/http/request";
import { isEmailAddress } from "@/core/isEmailAddress";

/** What a code or a puzzle is for. The server does not accept the code or the puzzle for another purpose. */
export type CodePurpose = "signIn" | "signUp" | "passwordReset" | "rebindPhone" | "rebindEmail" | "accountDeletion";
/** An account has either a mainland phone number or an e-mail address: exactly one of them is set. */
type Identifier = { phone?: string; email?: string };
export type AccountMode = keyof Identifier;
export const identifierOf = (account: string): Identifier =>
  isEmailAddress(account) ? { email: account } : { phone: account };

type CodeRequest = Identifier & { purpose?: CodePurpose; captchaToken?: string };
type SentCode = { challengeId: string; expiresAt?: unknown; retryAfterSeconds?: unknown };
type Proven = { verificationToken: string };
type NewPassword = Identifier & Proven & { password: string };
type SignIn = Identifier & Partial<Proven> & { password?: string };
type Rebinding = Proven & { newIdentifier: string; currentVerificationToken?: string };
type Session = { token: string };
export type CaptchaChallenge = {
  challengeId: string;
  payload: { token: string; secretKey?: string; originalImageBase64: string; jigsawImageBase64: string };
};

const auth = "/api/v1/auth";
const me = "/api/v1/users/me";
const captcha = "/api/v1/security/captcha/challenges";

/** All requests about accounts. Those that sign in resolve to a session with a token, or fail. */
export const authApi = {
  /** `eligible`: no account has this identifier yet, so that the user can register. */
  isRegister: async (identifier: Identifier) =>
    post<{ eligible?: boolean }>(`${auth}/isregister`, identifierBody(identifier)),

  getVerifyCode: async ({ purpose = "signIn", captchaToken, ...identifier }: CodeRequest) => {
    const address = identifierBody(identifier);
    const channel = address.phoneNumber ? "sms" : "email";
    const body = { purpose, channel, ...address, ...(captchaToken && { captchaToken }) };
    const { challengeId, expiresAt, retryAfterSeconds } = await post<SentCode>(`${auth}/verification-codes`, body);
    return { code: 200, uuid: challengeId, expiresAt, retryAfterSeconds };
  },

  verifyCode: async (challengeId: string, code: string) =>
    post<Proven>(`${auth}/verification-codes/${pathSegment(challengeId)}/verify`, { code }),

  login: ({ phone, email, password, verificationToken }: SignIn) => {
    const loginId = phone?.trim() || email?.trim() || "";
    const proof = password
      ? { loginMethod: "password", password }
      : { loginMethod: "verificationCode", verificationToken };
    return session(post(`${auth}/sessions`, { loginId, ...proof }));
  },

  registerAccount: async ({ password, verificationToken, ...identifier }: NewPassword) =>
    session(post(`${auth}/accounts`, { ...identifierBody(identifier), password, verificationToken })),

  resetPassword: async ({ password, verificationToken, ...identifier }: NewPassword) => {
    const body = { ...identifierBody(identifier), newPassword: password, verificationToken };
    return session(request.put<Reply<{ session?: Session }>>(`${auth}/password`, body).then(({ data }) => data));
  },

  modifyNickName: async ({ nickName, sex }: { nickName: string; sex?: string }) => {
    await request.patch(me, { nickname: nickName, ...(sex && { sex }) });
  },

  rebind: ({ newIdentifier, verificationToken, currentVerificationToken }: Rebinding) => {
    const isEmail = isEmailAddress(newIdentifier);
    const address = isEmail ? { newEmail: newIdentifier } : { newPhoneNumber: newIdentifier };
    const tokens = { verificationToken, ...(currentVerificationToken && { currentVerificationToken }) };
    return session(post(`${me}/rebind/${isEmail ? "email" : "phone"}`, { ...address, ...tokens }));
  },

  /** Uses the login that is stored at the moment of the call, so the caller can delete it right afterwards. */
  logout: async () => {
    await request.post(`${auth}/logout`, undefined, { silent: true });
  },

  cancelAccount: async ({ verificationToken }: Proven) => {
    await request.post(`${me}/deregistration`, { verificationToken });
  },

  getCaptcha: (asked: { purpose: CodePurpose; identifier: string }) =>
    post<CaptchaChallenge>(captcha, asked, { silent: true }),

  checkCaptcha: async (challengeId: string, answer: { pointJson: string; token: string }) => {
    const path = `${captcha}/${pathSegment(challengeId)}/verify`;
    return (await post<{ captchaToken: string }>(path, answer, { silent: true })).captchaToken;
  },
};

type Reply<Data> = { data: Data };

async function post<Data>(path: string, body: unknown, options?: RequestOptions) {
  return (await request.post<Reply<Data>>(path, body, options)).data;
}

function identifierBody({ phone, email }: Identifier) {
  const [phoneNumber, address] = [phone?.trim(), email?.trim()];
  if (!phoneNumber === !address) throw new Error("AUTH_FLOW_ERROR");
  return phoneNumber ? { phoneNumber } : { email: address };
}

/** Reads the session in a reply. A reply without a token counts as a failure, whatever its status is. */
async function session(reply: Promise<{ session?: Session } | undefined>) {
  const session = (await reply)?.session;
  if (!session?.token) throw new Error("The reply has no session");
  return session;
}

import type { TextKey } from "@/texts";

import type { AccountMode, CodePurpose } from "./authApi";

export type SignInStep =
  | "PHONE_INPUT"
  | "EMAIL_INPUT"
  | "SLIDE_VERIFY"
  | "VERIFY_LOGIN"
  | "PASSWORD_LOGIN"
  | "SET_PASSWORD"
  | "SET_PASSWORD_FORGOT"
  | "FORGOT_PASSWORD";

export const emptySignInForm = {
  phone: "",
  email: "",
  verifyCode: "",
  password: "",
  confirmPassword: "",
  agreed: false,
};

export const initialSignInState = {
  ...emptySignInForm,
  step: "PHONE_INPUT" as SignInStep,
  accountMode: "phone" as AccountMode,
  /** The error in the identifier. */
  error: undefined as TextKey | undefined,
  /** Whether the identifier has an account. False until the server has confirmed it. */
  isRegistered: false,
  /** What the next code is for. */
  purpose: "signIn" as CodePurpose,
  /** The server's proof that the user has solved the puzzle. */
  captchaToken: "",
  /** The user has pressed the main button, and the app is waiting for the server. */
  isBusy: false,
};
export type SignInState = typeof initialSignInState;

/** The step at which the user enters the phone number or the e-mail address. */
export const entryStep = ({ accountMode }: SignInState) => (accountMode === "phone" ? "PHONE_INPUT" : "EMAIL_INPUT");
export const accountOf = (state: SignInState) => state[state.accountMode];
export const hasSameAccount = (a: SignInState, b: SignInState) => accountOf(a) === accountOf(b);

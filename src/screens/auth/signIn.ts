import { createStore } from "zustand";

import { createFlow, type Step as FlowStep } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { i18n, type TextKey } from "@/texts";

import { authApi } from "./authApi";
import { createCodeVerification } from "./code/createCodeVerification";
import { identifierRules, isIdentifierComplete } from "./formRules";
import {
  accountOf,
  emptySignInForm,
  entryStep,
  hasSameAccount,
  type SignInState,
  type SignInStep,
  initialSignInState,
} from "./signInState";

type Task = (step: FlowStep) => Promise<void>;

/**
 * Controls the steps of the sign-in screen. A user signs in with a code or a password, registers, or resets a password.
 */
export function createSignIn(onSignedIn: () => void) {
  const store = createStore(() => initialSignInState);
  const { getState: get } = store;
  const acting = createFlow((isBusy) => store.setState({ isBusy }));
  const lookup = createFlow();
  const code = createCodeVerification();

  /**
   * Changes the state. A new step or account also ends the current action, since its answer no longer counts. After
   * such a change, an action must not wait for anything.
   */
  function set(change: Partial<SignInState>) {
    const before = get();
    store.setState(change);
    if (!hasSameAccount(before, get()) || before.step !== get().step) acting.stop();
  }
  const identifier = () => ({ [get().accountMode]: accountOf(get()) });
  const prove = () => code.prove(get().verifyCode);

  function checkIdentifier() {
    const error = identifierRules[get().accountMode](accountOf(get()));
    set({ error });
    return !error;
  }

  /** Asks in the background whether the account exists. Only an existing account can sign in with a password. */
  const lookUp: Task = async (step) => {
    const { eligible } = await step(authApi.isRegister(identifier()));
    set({ isRegistered: !eligible });
  };
  function edit(fields: Partial<typeof emptySignInForm>) {
    const before = get();
    set(fields);
    if (hasSameAccount(before, get())) return;
    set({ error: undefined, isRegistered: false });
    if (isIdentifierComplete[get().accountMode](accountOf(get()))) lookup.run(lookUp);
    else lookup.stop();
  }

  const enter: Task = async (step) => {
    const { eligible } = await step(authApi.isRegister(identifier()));
    const way = eligible
      ? ({ step: "SLIDE_VERIFY", purpose: "signUp" } as const)
      : ({ step: "VERIFY_LOGIN", purpose: "signIn" } as const);
    set({ ...way, captchaToken: "", verifyCode: "" });
  };
  function finish({ token }: { token: string }, message: TextKey, nextStep = get().step) {
    useUserStore.getState().setUser({ token, phonenumber: accountOf(get()) });
    set({ password: "", confirmPassword: "", step: nextStep });
    toastApi.success(i18n.t(message));
    onSignedIn();
  }
  const savePassword = (save: typeof authApi.registerAccount, message: TextKey) => async (step: FlowStep) => {
    const { password } = get();
    const verificationToken = await step(prove());
    const session = await step(save({ ...identifier(), verificationToken, password }));
    // The password step is left at once: its emptied fields would show errors until the next screen is open.
    finish(session, message, entryStep(get()));
  };

  const actions: Record<Exclude<SignInStep, "SLIDE_VERIFY">, Task> = {
    PHONE_INPUT: enter,
    EMAIL_INPUT: enter,
    VERIFY_LOGIN: async (step) => {
      const verificationToken = await step(prove());
      // Asks again whether the account exists. This answer decides about the next step, no matter for what purpose the
      // code was sent.
      const { eligible } = await step(authApi.isRegister(identifier()));
      if (eligible) return set({ step: "SET_PASSWORD" });
      finish(await step(authApi.login({ ...identifier(), verificationToken })), "auth.loginSuccess");
    },
    PASSWORD_LOGIN: async (step) =>
      finish(await step(authApi.login({ ...identifier(), password: get().password })), "auth.loginSuccess"),
    FORGOT_PASSWORD: async (step) => {
      await step(prove());
      set({ step: "SET_PASSWORD_FORGOT" });
    },
    SET_PASSWORD: savePassword(authApi.registerAccount, "auth.registerLoginSuccess"),
    SET_PASSWORD_FORGOT: savePassword(authApi.resetPassword, "auth.resetPasswordLoginSuccess"),
  };

  function next() {
    const { step, agreed, isBusy } = get();
    if (step === entryStep(get()) && !(checkIdentifier() && agreed)) return;
    // If the user presses twice, the server would refuse the second request, since the code is already used.
    if (!isBusy && step !== "SLIDE_VERIFY") acting.run(actions[step]);
  }

  function back() {
    const { step } = get();
    const earlier: Partial<Record<SignInStep, SignInStep>> = {
      SLIDE_VERIFY: entryStep(get()),
      PASSWORD_LOGIN: entryStep(get()),
      VERIFY_LOGIN: entryStep(get()),
      SET_PASSWORD: "VERIFY_LOGIN",
      SET_PASSWORD_FORGOT: "FORGOT_PASSWORD",
      FORGOT_PASSWORD: "PASSWORD_LOGIN",
    };
    if (step === "PASSWORD_LOGIN") set({ password: "" });
    set({ step: earlier[step] ?? step, verifyCode: "" });
  }

  return {
    store,
    edit,
    next,
    back,
    /** Resolves to whether a verification code was sent. */
    sendCode: () => {
      const { purpose, captchaToken } = get();
      return code.send({ account: accountOf(get()), purpose, captchaToken });
    },
    /** Called when the user has solved the puzzle. */
    passCaptcha: (captchaToken: string) => set({ captchaToken, step: "VERIFY_LOGIN" }),
    enterPassword: () => checkIdentifier() && set({ step: "PASSWORD_LOGIN" }),
    forgotPassword: () =>
      set({ step: "FORGOT_PASSWORD", purpose: "passwordReset", password: "", verifyCode: "", captchaToken: "" }),
    /** Switches between phone number and e-mail address. */
    switchAccount: () => {
      const { accountMode, agreed } = get();
      lookup.stop();
      set({ ...initialSignInState, accountMode: accountMode === "phone" ? "email" : "phone", agreed });
      set({ step: entryStep(get()) });
    },
    stop: () => {
      acting.stop();
      lookup.stop();
    },
  };
}

export type SignIn = ReturnType<typeof createSignIn>;

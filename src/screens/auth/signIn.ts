import { createStore } from "zustand";

import { createFlow, type Step as FlowStep } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { i18n, type TextKey } from "@/texts";

import { authApi } from "./authApi";
import { identifierRules, isComplete } from "./formRules";
import {
  accountOf,
  emptyForm,
  entriesOf,
  entryStep,
  hasSameAccount,
  isAwaited,
  type SignInState,
  type SignInStep,
  start,
} from "./signInState";

type Task = (step: FlowStep) => Promise<void>;

const forgotten = { password: "", verifyCode: "", verificationToken: "", captchaToken: "" };

/** The way through the sign-in screen: with a code, with a password, by registering or by a new password. */
export function createSignIn(onSignedIn: () => void) {
  const store = createStore(() => start);
  const { getState: get } = store;
  /** What the user set off at this step, by what was entered for it. */
  const waiting = new Map<string, { stop: () => void }>();
  const lookup = createFlow();

  function stop() {
    for (const flow of waiting.values()) flow.stop();
  }
  /** Keeps two promises: a code proves only what it was sent for, and an answer counts only where it was asked for. */
  function set(change: Partial<SignInState>) {
    const before = get();
    const after = { ...before, ...change };
    const isSameProof = hasSameAccount(before, after) && before.purpose === after.purpose;
    store.setState(isSameProof ? after : { ...after, challenge: "", verificationToken: "" });
    if (!hasSameAccount(before, after) || before.step !== after.step) stop();
  }
  const identifier = () => ({ [get().accountMode]: accountOf(get()) });

  function hasValidIdentifier() {
    const error = identifierRules[get().accountMode](accountOf(get()));
    set({ error });
    return !error;
  }

  const lookUp: Task = async (step) => {
    const answer = authApi.isRegister(identifier()).then(({ eligible }) => !eligible);
    set({ isRegistered: await step(answer.catch(() => false)) });
  };
  function edit(fields: Partial<typeof emptyForm>) {
    const before = get();
    set(fields);
    if (hasSameAccount(before, get())) return;
    set({ error: undefined });
    if (isComplete[get().accountMode](accountOf(get()))) return lookup.run(lookUp);
    lookup.stop();
    set({ isRegistered: false });
  }

  const enter: Task = async (step) => {
    const { eligible } = await step(authApi.isRegister(identifier()));
    const way = eligible
      ? ({ step: "SLIDE_VERIFY", purpose: "signUp" } as const)
      : ({ step: "VERIFY_LOGIN", purpose: "signIn" } as const);
    set({ ...way, isRegistered: !eligible, captchaToken: "", verifyCode: "" });
  };
  /** Checks the code once; its proof is kept until it is used up or no longer fits. */
  async function checkCode(step: FlowStep) {
    const { verificationToken: held, challenge, verifyCode } = get();
    if (held) return held;
    const { verificationToken } = await step(authApi.verifyCode(challenge, verifyCode));
    if (!verificationToken) throw new Error("The code was accepted without a proof");
    set({ verificationToken });
    return verificationToken;
  }
  function finish({ token }: { token: string }, message: TextKey) {
    stop();
    useUserStore.getState().setUser({ token, phonenumber: accountOf(get()) });
    set({ verificationToken: "", password: "", confirmPassword: "" });
    toastApi.success(i18n.t(message));
    onSignedIn();
  }
  const savePassword = (save: typeof authApi.registerAccount, message: TextKey) => async (step: FlowStep) => {
    const { verificationToken, password } = get();
    if (!verificationToken) return toastApi.error(i18n.t("auth.verificationInvalid"));
    const session = await step(save({ ...identifier(), verificationToken, password }));
    // Until the next screen is there, the emptied fields would complain.
    set({ step: entryStep(get()) });
    finish(session, message);
  };

  const actions: Record<SignInStep, Task> = {
    PHONE_INPUT: enter,
    EMAIL_INPUT: enter,
    SLIDE_VERIFY: async () => set({ step: "VERIFY_LOGIN", verifyCode: "" }),
    VERIFY_LOGIN: async (step) => {
      const verificationToken = await step(checkCode(step));
      // Asked again, since this answer decides, whatever the code was sent for.
      const { eligible } = await step(authApi.isRegister(identifier()));
      if (eligible) return set({ step: "SET_PASSWORD" });
      finish(await step(authApi.login({ ...identifier(), verificationToken })), "auth.loginSuccess");
    },
    PASSWORD_LOGIN: async (step) =>
      finish(await step(authApi.login({ ...identifier(), password: get().password })), "auth.loginSuccess"),
    FORGOT_PASSWORD: async (step) => {
      await step(checkCode(step));
      set({ step: "SET_PASSWORD_FORGOT" });
    },
    SET_PASSWORD: savePassword(authApi.registerAccount, "auth.registerLoginSuccess"),
    SET_PASSWORD_FORGOT: savePassword(authApi.resetPassword, "auth.resetPasswordLoginSuccess"),
  };

  function next() {
    const { step, agreed } = get();
    if (step === entryStep(get()) && !(hasValidIdentifier() && agreed)) return;
    // Pressed again, it is the same wish: asked twice, a server refuses what it has just granted.
    if (isAwaited(get())) return;
    const entries = entriesOf(get());
    const flow = createFlow((isRunning) => {
      if (isRunning) waiting.set(entries, flow);
      else waiting.delete(entries);
      store.setState({ awaited: [...waiting.keys()] });
    });
    flow.run(actions[step]);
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
    set({ step: earlier[step] ?? step, verifyCode: "", verificationToken: "" });
  }

  return {
    store,
    edit,
    next,
    back,
    /** Sends a code for the current purpose and gives the challenge to be held. */
    sendCode: async () => {
      const { purpose, captchaToken } = get();
      const { uuid } = await authApi.getVerifyCode({ ...identifier(), purpose, captchaToken });
      toastApi.success(i18n.t("auth.codeSent"));
      return uuid ?? "";
    },
    holdChallenge: (challenge: string) => set({ challenge, verificationToken: "" }),
    /** The puzzle is solved. */
    passCaptcha: (captchaToken: string) => {
      set({ captchaToken });
      next();
    },
    /** Between signing in with a code and with the password. */
    switchWay: () => {
      if (get().step === "PASSWORD_LOGIN") back();
      else if (hasValidIdentifier()) set({ step: "PASSWORD_LOGIN" });
    },
    forgotPassword: () => {
      if (!hasValidIdentifier()) return toastApi.error(i18n.t(get().error!));
      set({ ...forgotten, purpose: "passwordReset", step: "FORGOT_PASSWORD" });
    },
    /** Between phone numbers and e-mail addresses. */
    switchAccount: () => {
      const accountMode = get().accountMode === "phone" ? "email" : "phone";
      const { phone, email, confirmPassword } = emptyForm;
      lookup.stop();
      set({ ...forgotten, phone, email, confirmPassword, accountMode, purpose: "signIn", isRegistered: false });
      set({ step: entryStep(get()), error: undefined });
    },
    /** Nothing that still waits counts any more. */
    stop: () => {
      stop();
      lookup.stop();
    },
  };
}

export type SignIn = ReturnType<typeof createSignIn>;

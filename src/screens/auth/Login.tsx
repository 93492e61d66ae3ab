import { router } from "expo-router";
import { useEffect, useState } from "react";
import { useStore } from "zustand";

import backdrop from "@/assets/auth/backdrop.webp";
import { Screen } from "@/core/Screen";
import { useTranslation } from "@/texts";

import { SlideVerifyModal } from "./captcha/SlideVerifyModal";
import { LanguageSwitch } from "./LanguageSwitch";
import { createSignIn } from "./signIn";
import { accountOf, type SignInStep } from "./signInState";
import { PasswordLoginStep } from "./steps/PasswordLoginStep";
import { PhoneInputStep } from "./steps/PhoneInputStep";
import { SetPasswordStep } from "./steps/SetPasswordStep";
import type { StepView } from "./steps/StepView";
import { VerifyLoginStep } from "./steps/VerifyLoginStep";

const views: Record<SignInStep, StepView | undefined> = {
  PHONE_INPUT: PhoneInputStep,
  EMAIL_INPUT: PhoneInputStep,
  SLIDE_VERIFY: undefined,
  VERIFY_LOGIN: VerifyLoginStep,
  PASSWORD_LOGIN: PasswordLoginStep,
  SET_PASSWORD: SetPasswordStep,
  SET_PASSWORD_FORGOT: SetPasswordStep,
  FORGOT_PASSWORD: VerifyLoginStep,
};

/** Where a signed-out user arrives; `createSignIn` leads through the steps. */
export function Login() {
  const { t } = useTranslation();
  const [signIn] = useState(() => createSignIn(() => router.replace("/(device)")));
  const state = useStore(signIn.store);
  useEffect(() => signIn.stop, [signIn]);

  const View = views[state.step];
  const isEntry = View === PhoneInputStep || !View;
  return (
    <Screen backdrop={backdrop} title={isEntry ? undefined : t("auth.back")} onBack={signIn.back}>
      {View && <View key={state.step} state={state} signIn={signIn} />}
      <LanguageSwitch />
      <SlideVerifyModal
        visible={state.step === "SLIDE_VERIFY"}
        purpose={state.purpose}
        identifier={accountOf(state)}
        onClose={signIn.back}
        onSuccess={signIn.passCaptcha}
      />
    </Screen>
  );
}

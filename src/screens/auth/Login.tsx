import { router } from "expo-router";
import { useEffect, useState } from "react";
import { View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useStore } from "zustand";

import greetingLight from "@/assets/auth/backdrop-light.webp";
import greeting from "@/assets/auth/backdrop.webp";
import { designStyles } from "@/core/design/designStyles";
import { Screen } from "@/core/views/Screen";
import { onBack } from "@/platform/onBack";
import { useTranslation } from "@/texts";

import { SlideVerifyModal } from "./captcha/SlideVerifyModal";
import { LanguageSwitch } from "./LanguageSwitch";
import { createSignIn } from "./signIn";
import { accountOf, type SignInStep } from "./signInState";
import { PasswordLoginStep } from "./steps/PasswordLoginStep";
import { PhoneInputStep } from "./steps/PhoneInputStep";
import { SetPasswordStep } from "./steps/SetPasswordStep";
import type { SignInStepView } from "./steps/SignInColumn";
import { VerifyLoginStep } from "./steps/VerifyLoginStep";

const views: Record<SignInStep, SignInStepView | undefined> = {
  PHONE_INPUT: PhoneInputStep,
  EMAIL_INPUT: PhoneInputStep,
  SLIDE_VERIFY: undefined,
  VERIFY_LOGIN: VerifyLoginStep,
  PASSWORD_LOGIN: PasswordLoginStep,
  SET_PASSWORD: SetPasswordStep,
  SET_PASSWORD_FORGOT: SetPasswordStep,
  FORGOT_PASSWORD: VerifyLoginStep,
};

const backdrop = { picture: greeting, light: greetingLight };

/** The first screen for a signed-out user. `createSignIn` controls its steps. */
export function Login() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { bottom, left, right } = useSafeAreaInsets();
  const [signIn] = useState(() => createSignIn(() => router.replace("/(device)")));
  const state = useStore(signIn.store);
  useEffect(() => signIn.stop, [signIn]);

  const Step = views[state.step];
  const isEntry = Step === PhoneInputStep || !Step;
  // All steps share one screen: without this, the tablet's back button would leave the app.
  useEffect(() => (isEntry ? undefined : onBack(signIn.back)), [isEntry, signIn]);
  return (
    <Screen backdrop={backdrop} title={isEntry ? undefined : t("common.back")} onBack={signIn.back}>
      <View style={[styles.content, { bottom, left, right }]}>
        {Step && <Step key={state.step} state={state} signIn={signIn} />}
        <LanguageSwitch />
      </View>
      {state.step === "SLIDE_VERIFY" && (
        <SlideVerifyModal
          purpose={state.purpose}
          identifier={accountOf(state)}
          onClose={signIn.back}
          onSuccess={signIn.passCaptcha}
        />
      )}
    </Screen>
  );
}

const useStyles = designStyles({ content: { position: "absolute", top: 0 } });

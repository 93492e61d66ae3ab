import ArrowLeftRight from "lucide-react-native/icons/arrow-left-right";
import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { useConfirm } from "@/core/overlays/useConfirm";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { MainButton } from "@/core/views/controls/MainButton";
import { TextField } from "@/core/views/controls/TextField";
import { useTranslation } from "@/texts";

import { cleanPhone, isIdentifierComplete } from "../formRules";
import { accountOf } from "../signInState";
import { Agreement } from "./Agreement";
import { AuthAccountSwitch } from "./AuthAccountSwitch";
import { SignInColumn, type SignInStepProps } from "./SignInColumn";

const fields = {
  phone: {
    keyboardType: "number-pad",
    // This field has no `maxLength`, which would cut a pasted "+86 138 0000 0000" before `clean` shortens the number.
    clean: cleanPhone,
    dialogContent: "auth.agreementDialogContent",
  },
  email: {
    keyboardType: "email-address",
    maxLength: 80,
    clean: (text: string) => text.trim(),
    dialogContent: "auth.emailAgreementDialogContent",
  },
} as const;

/** The first step: the phone number or e-mail address, and the agreement. */
export function PhoneInputStep({ state, signIn }: SignInStepProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { confirm, confirmDialog } = useConfirm();
  const { accountMode, agreed, error } = state;
  const { clean, dialogContent, ...field } = fields[accountMode];

  const next = async () => {
    const terms = {
      height: 310,
      title: t("auth.agreementDialogTitle"),
      content: t(dialogContent),
      cancelText: t("auth.agreementDisagree"),
      confirmText: t("auth.agreeAndLogin"),
    };
    if (!agreed && !(await confirm(terms))) return;
    signIn.edit({ agreed: true });
    signIn.next();
  };
  return (
    <>
      <SignInColumn title={t("auth.loginOrRegister")}>
        <TextField
          {...field}
          key={accountMode}
          style={styles.field}
          label={t(`auth.${accountMode}AutoRegisterHint`)}
          placeholder={t(`auth.${accountMode}Placeholder`)}
          autoCapitalize="none"
          autoCorrect={false}
          value={accountOf(state)}
          onChangeText={(text) => signIn.edit({ [accountMode]: clean(text) })}
          error={error && t(error)}
        />
        <LinkButton
          style={styles.way}
          icon={ArrowLeftRight}
          iconSize={16}
          label={t("auth.passwordLoginSwitch")}
          disabled={!state.isRegistered}
          onPress={signIn.enterPassword}
        />
        <MainButton
          style={styles.next}
          label={t("auth.next")}
          disabled={!isIdentifierComplete[accountMode](accountOf(state))}
          isBusy={state.isBusy}
          onPress={next}
        />
        <Agreement isAgreed={agreed} onChange={(agreed) => signIn.edit({ agreed })} />
      </SignInColumn>
      <View style={styles.switch}>
        <AuthAccountSwitch accountMode={accountMode} onPress={signIn.switchAccount} />
      </View>
      {confirmDialog}
    </>
  );
}

const useStyles = designStyles({
  field: { marginTop: 28, marginBottom: 16 },
  way: { alignSelf: "flex-start" },
  next: { marginTop: 28, marginBottom: 20 },
  switch: { position: "absolute", right: 126, bottom: 56, width: 500 },
});

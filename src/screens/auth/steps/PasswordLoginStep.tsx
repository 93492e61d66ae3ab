import ArrowLeftRight from "lucide-react-native/icons/arrow-left-right";
import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { MainButton } from "@/core/views/controls/MainButton";
import { TextField } from "@/core/views/controls/TextField";
import { useTranslation } from "@/texts";

import { accountOf } from "../signInState";
import { SignInColumn, type SignInStepProps } from "./SignInColumn";

/** A new password needs more characters, but older accounts may have shorter passwords. */
const MIN_LENGTH = 6;

export function PasswordLoginStep({ state, signIn }: SignInStepProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { accountMode, password } = state;
  return (
    <SignInColumn title={t("auth.passwordLoginTitle")}>
      <View style={styles.account} pointerEvents="none">
        <TextField
          placeholder={t(`auth.${accountMode}Placeholder`)}
          value={accountOf(state)}
          onChangeText={() => {}}
          readOnly
          tabIndex={-1}
        />
      </View>
      <TextField
        style={styles.password}
        placeholder={t("common.account.passwordPlaceholder")}
        isSecret
        autoCapitalize="none"
        autoCorrect={false}
        value={password}
        onChangeText={(password) => signIn.edit({ password })}
      />
      <View style={styles.ways}>
        <LinkButton
          icon={ArrowLeftRight}
          iconSize={16}
          label={t(accountMode === "phone" ? "auth.smsLoginSwitch" : "auth.emailCodeLoginSwitch")}
          onPress={signIn.back}
        />
        <LinkButton label={t("auth.forgotPassword")} onPress={signIn.forgotPassword} />
      </View>
      <MainButton
        label={t("auth.login")}
        disabled={password.length < MIN_LENGTH}
        isBusy={state.isBusy}
        onPress={signIn.next}
      />
    </SignInColumn>
  );
}

const useStyles = designStyles({
  account: { marginTop: 28 },
  password: { marginTop: 24 },
  ways: { flexDirection: "row", justifyContent: "space-between", marginVertical: 24 },
});

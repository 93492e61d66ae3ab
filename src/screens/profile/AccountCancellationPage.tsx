import { ScrollView, Text, View } from "react-native";

import { QuietButton } from "@/core/controls/QuietButton";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { Screen } from "@/core/Screen";
import { authApi } from "@/screens/auth/authApi";
import { useTranslation } from "@/texts";

import { createCode } from "./account/createCode";
import { forThisLogin } from "./account/forThisLogin";
import { useAccountIdentifier } from "./account/identifiers";
import { useAccountQuestion } from "./account/useAccountQuestion";
import { useSignOut } from "./account/useSignOut";

/** What the end of an account means, and the way to it. */
export function AccountCancellationPage() {
  const styles = useStyles();
  const { t } = useTranslation();
  const identifier = useAccountIdentifier();
  const signOut = useSignOut();
  const { question, askCode } = useAccountQuestion();

  const deletion = useFlow(async (step) => {
    const deleteAccount = (verificationToken: string) =>
      forThisLogin(authApi.cancelAccount({ verificationToken }), () => {
        toastApi.success(t("profile.accountCancellation.cancelSuccess"));
        signOut();
      });
    await step(askCode(createCode(identifier, "accountDeletion"), deleteAccount));
  });
  return (
    <Screen title={t("profile.accountCancellation.title")}>
      <ScrollView style={styles.notice} contentContainerStyle={styles.sections}>
        {([1, 2, 3] as const).map((number) => (
          <View key={number} style={styles.section}>
            <Text style={styles.heading}>{t(`profile.accountCancellation.section${number}Title`)}</Text>
            <Text style={styles.paragraph}>{t(`profile.accountCancellation.section${number}Content`)}</Text>
          </View>
        ))}
      </ScrollView>
      <QuietButton
        style={styles.button}
        label={t("profile.accountCancellation.cancelNow")}
        hitSlop={12}
        onPress={deletion.run}
      />
      {question}
    </Screen>
  );
}

const useStyles = designStyles({
  notice: { position: "absolute", left: 24, right: 24, top: 96, bottom: 108 },
  sections: { gap: 32 },
  section: { gap: 12 },
  heading: { fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.text },
  paragraph: { fontSize: 18, lineHeight: 28, color: colors.muted },
  button: { position: "absolute", left: 24, right: 24, bottom: 24 },
});

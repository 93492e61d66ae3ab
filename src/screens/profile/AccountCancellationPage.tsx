import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { Panel } from "@/core/views/Panel";
import { authApi } from "@/screens/auth/authApi";
import { useTranslation } from "@/texts";

import { ifStillSignedIn } from "./account/ifStillSignedIn";
import { useAccountIdentifier } from "./account/identifiers";
import { useAccountDialog } from "./account/useAccountDialog";
import { RowScreen } from "./RowScreen";

/** Explains the consequences of deleting the account, and lets the user delete it. */
export function AccountCancellationPage() {
  const styles = useStyles();
  const { t } = useTranslation();
  const identifier = useAccountIdentifier();
  const { accountDialog, openCode } = useAccountDialog();

  const deletion = useFlow(async (step) => {
    const deleteAccount = (verificationToken: string) =>
      ifStillSignedIn(authApi.cancelAccount({ verificationToken }), () => {
        toastApi.success(t("profile.accountCancellation.cancelSuccess"));
        useUserStore.getState().clearUser();
      });
    await step(openCode(identifier, "accountDeletion", deleteAccount));
  });
  return (
    <RowScreen
      title={t("profile.accountCancellation.title")}
      button={{ label: t("profile.accountCancellation.cancelNow"), onPress: deletion.run }}
    >
      {([1, 2, 3] as const).map((number) => (
        <Panel key={number} style={styles.section}>
          <Text style={styles.heading}>{t(`profile.accountCancellation.section${number}Title`)}</Text>
          <Text style={styles.paragraph}>{t(`profile.accountCancellation.section${number}Content`)}</Text>
        </Panel>
      ))}
      {accountDialog}
    </RowScreen>
  );
}

const useStyles = designStyles({
  section: { gap: 8, padding: 24 },
  heading: { fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.text },
  paragraph: { fontSize: 18, lineHeight: 28, color: colors.body },
});

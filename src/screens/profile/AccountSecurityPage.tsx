import { router } from "expo-router";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/Touchable";
import { LinkButton } from "@/screens/auth/steps/LinkButton";
import { useTranslation } from "@/texts";

import { formatIdentifier } from "./account/identifiers";
import { ProfileRow } from "./ProfileRow";
import { RowScreen } from "./RowScreen";
import { useAccountSecurity } from "./useAccountSecurity";

export function AccountSecurityPage() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { identifier, isEmail, canLogOut, questions, ...account } = useAccountSecurity();
  return (
    <RowScreen
      title={t("profile.accountSecurity.title")}
      rows={
        <>
          <ProfileRow
            label={t(`profile.accountSecurity.${isEmail ? "emailBinding" : "phoneBinding"}`)}
            detail={formatIdentifier(identifier)}
          >
            <LinkButton label={t("profile.accountSecurity.change")} onPress={account.move} />
          </ProfileRow>
          <ProfileRow label={t("profile.accountSecurity.resetPassword")} onPress={account.resetPassword} />
          <ProfileRow
            label={t("profile.accountSecurity.cancelAccount")}
            onPress={() => router.push("/(profile)/AccountCancellation")}
          />
        </>
      }
    >
      <Touchable style={[styles.logOut, !canLogOut && styles.dimmed]} hitSlop={12} onPress={account.logOut}>
        <Text style={styles.logOutText}>{t("profile.accountSecurity.logout")}</Text>
      </Touchable>
      {questions}
    </RowScreen>
  );
}

const useStyles = designStyles({
  logOut: {
    position: "absolute",
    left: 24,
    right: 24,
    bottom: 24,
    height: 60,
    alignItems: "center",
    justifyContent: "center",
    borderWidth: 1,
    borderRadius: 30,
    borderColor: colors.edge,
    backgroundColor: colors.surface,
  },
  dimmed: { opacity: 0.5 },
  logOutText: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.stop },
});

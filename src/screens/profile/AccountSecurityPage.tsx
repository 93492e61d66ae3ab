import { router } from "expo-router";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { formatIdentifier } from "./account/identifiers";
import { FootButton } from "./FootButton";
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
            <Touchable hitSlop={12} onPress={account.move}>
              <Text style={styles.change}>{t("profile.accountSecurity.change")}</Text>
            </Touchable>
          </ProfileRow>
          <ProfileRow label={t("profile.accountSecurity.resetPassword")} onPress={account.resetPassword} />
          <ProfileRow
            label={t("profile.accountSecurity.cancelAccount")}
            onPress={() => router.push("/(profile)/AccountCancellation")}
          />
        </>
      }
    >
      <FootButton label={t("profile.accountSecurity.logout")} isDimmed={!canLogOut} onPress={account.logOut} />
      {questions}
    </RowScreen>
  );
}

const useStyles = designStyles({ change: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.warm } });

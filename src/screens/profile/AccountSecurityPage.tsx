import { router } from "expo-router";

import { colors } from "@/core/design/colors";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { useTranslation } from "@/texts";

import { formatIdentifier } from "./account/identifiers";
import { FootButton } from "./FootButton";
import { ProfileRow } from "./ProfileRow";
import { RowScreen } from "./RowScreen";
import { useAccountSecurity } from "./useAccountSecurity";

export function AccountSecurityPage() {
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
            <LinkButton
              isLarge
              color={colors.warm}
              label={t("profile.accountSecurity.change")}
              onPress={account.move}
            />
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

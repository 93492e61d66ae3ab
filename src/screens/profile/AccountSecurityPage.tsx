import { router } from "expo-router";
import KeyRound from "lucide-react-native/icons/key-round";
import Mail from "lucide-react-native/icons/mail";
import Smartphone from "lucide-react-native/icons/smartphone";
import UserRoundX from "lucide-react-native/icons/user-round-x";

import { colors } from "@/core/design/colors";
import { useFlow } from "@/core/flow";
import { isEmailAddress } from "@/core/isEmailAddress";
import { toastApi } from "@/core/overlays/toastApi";
import { useConfirm } from "@/core/overlays/useConfirm";
import { useUserStore } from "@/core/useUserStore";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { isLimp, useRobotStore } from "@/robot-link";
import { authApi } from "@/screens/auth/authApi";
import { useTranslation } from "@/texts";

import { rebindAccount, replacePassword } from "./account/accountChanges";
import { formatIdentifier, useAccountIdentifier } from "./account/identifiers";
import { NewPhoneModal } from "./account/NewPhoneModal";
import { PasswordModal } from "./account/PasswordModal";
import { useAccountDialog } from "./account/useAccountDialog";
import { ProfileRow } from "./ProfileRow";
import { RowScreen } from "./RowScreen";

/** Accepts the result of a dialog without a further request: only the next dialog needs this result. */
const passOn = async (text: string) => text;

/** Lets the user change the phone number or e-mail address, replace the password, log out, or delete the account. */
export function AccountSecurityPage() {
  const { t } = useTranslation();
  const identifier = useAccountIdentifier();
  const isEmail = isEmailAddress(identifier);
  const { accountDialog, open, openCode } = useAccountDialog();
  const { confirm, confirmDialog } = useConfirm();
  /** Logging out disconnects the robot, so the robot has to be limp. */
  const canLogOut = useRobotStore(({ robot }) => !robot.isConnected || isLimp(robot));

  const rebinding = useFlow(async (step) => {
    const purpose = isEmail ? "rebindEmail" : "rebindPhone";
    const currentVerificationToken = await step(openCode(identifier, purpose, passOn));
    const newIdentifier = await step(open((form) => <NewPhoneModal currentPhone={identifier} {...form} />, passOn));
    const rebind = (verificationToken: string) =>
      rebindAccount({ newIdentifier, verificationToken, currentVerificationToken });
    await step(openCode(newIdentifier, purpose, rebind, { phoneMasked: false }));
  });

  const resetting = useFlow(async (step) => {
    const proof = await step(openCode(identifier, "passwordReset", passOn));
    const replace = (password: string) => replacePassword(identifier, proof, password);
    await step(open((form) => <PasswordModal {...form} />, replace));
  });

  const loggingOut = useFlow(async (step) => {
    if (!canLogOut) return toastApi.error(t("profile.accountSecurity.cannotLogoutMoving"));
    const isConfirmed = await step(
      confirm({
        width: 560,
        title: t("profile.accountSecurity.logoutDialogTitle"),
        content: t("profile.accountSecurity.logoutDialogContent"),
        confirmText: t("common.confirm"),
      }),
    );
    if (!isConfirmed) return;
    // Not awaited: the user is signed out on this device even if the server does not answer.
    void authApi.logout().catch(() => {});
    toastApi.success(t("profile.accountSecurity.logoutSuccess"));
    useUserStore.getState().clearUser();
  });
  return (
    <RowScreen
      title={t("profile.accountSecurity.title")}
      button={{ label: t("profile.accountSecurity.logout"), isDimmed: !canLogOut, onPress: loggingOut.run }}
    >
      <ProfileRow
        icon={isEmail ? Mail : Smartphone}
        label={t(`profile.accountSecurity.${isEmail ? "emailBinding" : "phoneBinding"}`)}
        detail={formatIdentifier(identifier)}
      >
        <LinkButton isLarge color={colors.warm} label={t("profile.accountSecurity.change")} onPress={rebinding.run} />
      </ProfileRow>
      <ProfileRow icon={KeyRound} label={t("profile.accountSecurity.resetPassword")} onPress={resetting.run} />
      <ProfileRow
        icon={UserRoundX}
        label={t("profile.accountSecurity.cancelAccount")}
        onPress={() => router.push("/(profile)/AccountCancellation")}
      />
      {accountDialog}
      {confirmDialog}
    </RowScreen>
  );
}

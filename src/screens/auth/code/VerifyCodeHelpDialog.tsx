import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { isEmailAddress } from "@/core/isEmailAddress";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

import { formatAccount } from "./formatPhoneDisplay";

type VerifyCodeHelpDialogProps = { account: string; isOpen: boolean; onClose: () => void };

/** Tips for users who do not receive a code. */
export function VerifyCodeHelpDialog({ account, isOpen, onClose }: VerifyCodeHelpDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const kind = isEmailAddress(account) ? "Email" : "Phone";
  return (
    <ConfirmDialog
      isOpen={isOpen}
      width={450}
      title={t("auth.verifyHelpDialog.title")}
      cancelText={t("common.close")}
      showConfirm={false}
      onCancel={onClose}
    >
      <Text style={styles.hints}>
        {t(`auth.verifyHelpDialog.check${kind}Prefix`)} {/* Non-breaking spaces keep the account on one line. */}
        <Text style={styles.account}>{formatAccount(account).replaceAll(" ", "\u00A0")}</Text>{" "}
        {t(`auth.verifyHelpDialog.check${kind}Suffix`)}
      </Text>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  hints: { alignSelf: "stretch", fontSize: 20, lineHeight: 28, color: colors.body },
  account: { color: colors.text },
});

import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

import type { AccountMode } from "../authApi";
import { formatAccount } from "./formatPhoneDisplay";

type VerifyCodeHelpDialogProps = {
  isOpen: boolean;
  account: string;
  accountMode: AccountMode;
  onClose: () => void;
};

/** What to look at when no code arrives. */
export function VerifyCodeHelpDialog({ isOpen, account, accountMode, onClose }: VerifyCodeHelpDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const kind = accountMode === "phone" ? "Phone" : "Email";
  // Kept on one line.
  const shownAccount = formatAccount(account, accountMode).replaceAll(" ", "\u00A0");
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
        {t(`auth.verifyHelpDialog.check${kind}Prefix`)} <Text style={styles.account}>{shownAccount}</Text>{" "}
        {t(`auth.verifyHelpDialog.check${kind}Suffix`)}
      </Text>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  hints: { alignSelf: "stretch", fontSize: 20, lineHeight: 28, color: colors.body },
  account: { color: colors.text },
});

import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { isEmailAddress } from "@/core/isEmailAddress";
import { SimpleAlert } from "@/core/overlays/SimpleAlert";
import { useTranslation } from "@/texts";

import { formatAccount } from "./formatPhoneDisplay";

type VerifyCodeHelpDialogProps = { account: string; isOpen: boolean; onClose: () => void };

/** What to look at when no code arrives. */
export function VerifyCodeHelpDialog({ account, ...dialog }: VerifyCodeHelpDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const kind = isEmailAddress(account) ? "Email" : "Phone";
  return (
    <SimpleAlert {...dialog} width={480} title={t("auth.verifyHelpDialog.title")}>
      <Text style={styles.hints}>
        {t(`auth.verifyHelpDialog.check${kind}Prefix`)} {/* Kept on one line. */}
        <Text style={styles.account}>{formatAccount(account).replaceAll(" ", "\u00A0")}</Text>{" "}
        {t(`auth.verifyHelpDialog.check${kind}Suffix`)}
      </Text>
    </SimpleAlert>
  );
}

const useStyles = designStyles({
  hints: { fontSize: 20, lineHeight: 28, color: colors.body },
  account: { color: colors.text },
});

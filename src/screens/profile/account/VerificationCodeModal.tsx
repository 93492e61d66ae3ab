import { useState } from "react";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { isEmailAddress } from "@/core/isEmailAddress";
import { CODE_LENGTH } from "@/screens/auth/code/enterDigits";
import { useSentCode } from "@/screens/auth/code/useSentCode";
import { VerificationCodeCells } from "@/screens/auth/code/VerificationCodeCells";
import { useTranslation } from "@/texts";

import { type AccountFormProps, FormDialog } from "./FormDialog";
import { maskAccount } from "./identifiers";

type VerificationCodeModalProps = AccountFormProps & {
  account: string;
  /** Hides the middle of a phone number, since others may see the screen. */
  phoneMasked: boolean;
  /** Resolves to whether a code was sent. */
  onSend: () => Promise<boolean>;
};

/** Sends a code when the dialog opens, and lets the user enter the code. */
export function VerificationCodeModal(props: VerificationCodeModalProps) {
  const { account, phoneMasked, onSend, onSubmit, ...form } = props;
  const styles = useStyles();
  const { t } = useTranslation();
  const [digits, setDigits] = useState<string[]>([]);
  const entered = digits.join("");
  const shown = phoneMasked ? maskAccount(account) : account;
  const { sentTo, links } = useSentCode({ send: onSend, account: shown, isInDialog: true });
  const ending = isEmailAddress(account) ? "Email" : "";
  return (
    <FormDialog
      title={t("common.account.verifyTitle")}
      subtitle={sentTo}
      canSubmit={entered.length === CODE_LENGTH}
      onSubmit={() => onSubmit(entered)}
      {...form}
    >
      <VerificationCodeCells variant="modal" digits={digits} onChange={setDigits} />
      {links}
      <Text style={styles.hints}>
        {t(`profile.accountSecurity.codeHelpLine1${ending}`)}
        {"\n"}
        {t(`profile.accountSecurity.codeHelpLine2${ending}`)}
      </Text>
    </FormDialog>
  );
}

const useStyles = designStyles({
  hints: {
    padding: 12,
    borderRadius: 12,
    fontSize: 14,
    lineHeight: 20,
    color: colors.body,
    backgroundColor: colors.well,
  },
});

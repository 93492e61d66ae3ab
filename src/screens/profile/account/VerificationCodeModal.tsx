import { useState } from "react";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { isEmailAddress } from "@/core/isEmailAddress";
import type { Code } from "@/screens/auth/code/createCodes";
import { CODE_LENGTH } from "@/screens/auth/code/enterDigits";
import { useSentCode } from "@/screens/auth/code/useSentCode";
import { VerificationCodeCells } from "@/screens/auth/code/VerificationCodeCells";
import { useTranslation } from "@/texts";

import { type Answers, FormDialog } from "./FormDialog";
import { maskAccount } from "./identifiers";

type VerificationCodeModalProps = Answers & {
  code: Code;
  /** Hides the middle of the account, since others may see the screen. */
  phoneMasked: boolean;
};

/** Sends a code when it opens, and lets the user enter it. */
export function VerificationCodeModal({ code, phoneMasked, onSubmit, ...answers }: VerificationCodeModalProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [digits, setDigits] = useState<string[]>([]);
  const entered = digits.join("");
  const account = phoneMasked ? maskAccount(code.account) : code.account;
  const { sentTo, ways } = useSentCode(code, { account, isInDialog: true });
  const ending = isEmailAddress(account) ? "Email" : "";
  return (
    <FormDialog
      title={t("common.account.verifyTitle")}
      subtitle={sentTo}
      canSubmit={entered.length === CODE_LENGTH}
      onSubmit={() => onSubmit(entered)}
      {...answers}
    >
      <VerificationCodeCells variant="modal" digits={digits} onChange={setDigits} />
      {ways}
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

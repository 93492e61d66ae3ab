import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Checkbox } from "@/core/views/controls/Checkbox";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { LegalDialog } from "../legal/LegalDialog";
import { type LegalDocument, legalDocuments } from "../legal/legalDocuments";

type AgreementProps = { isAgreed: boolean; onChange: (isAgreed: boolean) => void };

/**
 * The check box for agreeing to the terms. The two links beside the box open the documents, and do not change the box.
 */
export function Agreement({ isAgreed, onChange }: AgreementProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [shown, setShown] = useState<LegalDocument>();
  const toggle = () => onChange(!isAgreed);
  const link = (document: LegalDocument) => (
    <Touchable role="link" hitSlop={8} onPress={() => setShown(document)}>
      <Text style={[styles.words, styles.link]}>{t(legalDocuments[document].title)}</Text>
    </Touchable>
  );
  return (
    <>
      <Checkbox isChecked={isAgreed} onChange={onChange} label={t("auth.agreeCheckboxLabel")}>
        <View style={styles.sentence}>
          <Text style={styles.words} onPress={toggle}>
            {t("auth.agreementPrefix")}
          </Text>
          {link("service")}
          <Text style={styles.words} onPress={toggle}>
            {t("auth.and")}
          </Text>
          {link("privacy")}
        </View>
      </Checkbox>
      <LegalDialog document={shown} onClose={() => setShown(undefined)} />
    </>
  );
}

const useStyles = designStyles({
  sentence: { flex: 1, flexDirection: "row", flexWrap: "wrap" },
  words: { fontSize: 15, lineHeight: 24, fontWeight: "500", color: colors.muted },
  link: { color: colors.text },
});

import { useState } from "react";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { isPlainName } from "@/core/isPlainName";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { NameField } from "@/core/views/controls/NameField";
import { Lines } from "@/core/views/Lines";
import { useTranslation } from "@/texts";

type ExportFormProps = {
  /** The tips below the field. Each one has a line of its own. */
  tips: string[];
  /** True while the app checks whether the name is taken. */
  isBusy: boolean;
  onCancel: () => void;
  onSubmit: (name: string) => void;
};

const MAX_LENGTH = 10;

/** The field and the buttons of the dialog that names a work. */
export function ExportForm({ tips, isBusy, onCancel, onSubmit }: ExportFormProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [text, setText] = useState("");
  const name = text.trim();
  const isValid = isPlainName(name);
  return (
    <>
      <View style={styles.body}>
        <NameField
          label={t("common.exportDialog.workNameLabel")}
          placeholder={t("common.exportDialog.workNamePlaceholder")}
          maxLength={MAX_LENGTH}
          value={text}
          error={name && !isValid ? t("common.invalidNameChars") : undefined}
          onChangeText={(typed) => setText(typed.slice(0, MAX_LENGTH))}
        />
        <View style={styles.tips}>
          <Lines style={styles.tip}>{tips.join("\n")}</Lines>
        </View>
      </View>
      <DialogFooter
        buttons={[
          { label: t("common.cancel"), onPress: onCancel },
          {
            label: t("common.exportDialog.export"),
            color: colors.warm,
            isMain: true,
            disabled: !isValid || isBusy,
            onPress: () => onSubmit(name),
          },
        ]}
      />
    </>
  );
}

const useStyles = designStyles({
  body: { flexGrow: 1, paddingHorizontal: 24, paddingTop: 24, paddingBottom: 32 },
  tips: { marginTop: 16 },
  tip: { fontSize: 18, lineHeight: 26, color: colors.body },
});

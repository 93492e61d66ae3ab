import { useState } from "react";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { isPlainName } from "@/core/isPlainName";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { NameField } from "@/core/views/controls/NameField";
import { Lines } from "@/core/views/Lines";
import { useTranslation } from "@/texts";

type NameDialogProps = {
  /** The name that it offers. */
  offered?: string;
  maxLength?: number;
  /** Which names are allowed, and what others are told. */
  rule?: { allows: (name: string) => boolean; text: string };
  /** One line each, instead of the usual one. */
  tips?: string[];
  /** A name is being looked up. */
  isBusy: boolean;
  onClose: () => void;
  onSubmit: (name: string) => void;
};

/** Asks for the name under which a work is stored, and leaves it to its caller to close it. */
export function NameDialog({ offered = "", maxLength = 10, rule, tips, isBusy, onClose, onSubmit }: NameDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [text, setText] = useState(offered);
  const name = text.trim();
  const { allows, text: refusal } = rule ?? { allows: isPlainName, text: t("creation.invalidNameChars") };
  return (
    <DialogCard isOpen hasCross width={560} minHeight={364} title={t("creation.exportTitle")} onClose={onClose}>
      <View style={styles.body}>
        <NameField
          label={t("creation.workNameLabel")}
          placeholder={t("creation.workNamePlaceholder")}
          maxLength={maxLength}
          value={text}
          error={name && !allows(name) ? refusal : undefined}
          onChangeText={(typed) => setText(typed.slice(0, maxLength))}
        />
        <View style={styles.tips}>
          <Lines style={styles.tip}>{(tips ?? [t("creation.exportDefaultTip")]).join("\n")}</Lines>
        </View>
      </View>
      <DialogFooter
        buttons={[
          { label: t("common.cancel"), onPress: onClose },
          {
            label: t("creation.export"),
            color: colors.warm,
            isMain: true,
            disabled: !allows(name) || isBusy,
            onPress: () => onSubmit(name),
          },
        ]}
      />
    </DialogCard>
  );
}

const useStyles = designStyles({
  body: { flexGrow: 1, paddingHorizontal: 24, paddingTop: 24, paddingBottom: 32 },
  tips: { marginTop: 16 },
  tip: { fontSize: 18, lineHeight: 26, color: colors.body },
});

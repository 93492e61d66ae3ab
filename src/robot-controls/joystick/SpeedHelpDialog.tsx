import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useIsWordy, useTranslation } from "@/texts";

import { splitHelpText } from "./splitHelpText";

type SpeedHelpDialogProps = { isOpen: boolean; onClose: () => void };

/** What the two speed modes are. */
export function SpeedHelpDialog({ isOpen, onClose }: SpeedHelpDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isWordy = useIsWordy();
  const texts = [t("common.components.virtualJoystick.helpGear"), t("common.components.virtualJoystick.helpFixed")];
  return (
    <ConfirmDialog
      isOpen={isOpen}
      width={470}
      height={isWordy ? 500 : 420}
      title={t("common.components.virtualJoystick.helpTitle")}
      showCancel={false}
      confirmText={t("common.close")}
      onConfirm={onClose}
    >
      <View style={styles.body}>
        {texts.map(splitHelpText).map(({ head, rest }) => (
          <View key={head}>
            <Text style={styles.head}>{head}</Text>
            <Text style={styles.rest}>{rest}</Text>
          </View>
        ))}
      </View>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  body: { width: 422, gap: 28 },
  head: { fontSize: 20, lineHeight: 28, color: colors.text },
  rest: { fontSize: 20, lineHeight: 28, color: colors.body },
});

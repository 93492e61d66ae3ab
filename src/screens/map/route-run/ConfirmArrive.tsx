import X from "lucide-react-native/icons/x";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { BottomPrompt } from "@/core/overlays/BottomMessages";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { MapButton } from "../MapButton";

type ConfirmArriveProps = { title?: string; btnText?: string; onConfirm: () => void; onClose: () => void };

/** Asks the user to do something at the robot. The prompt stays open until the parent removes it. */
export function ConfirmArrive({ title = "--", btnText = "--", onConfirm, onClose }: ConfirmArriveProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <BottomPrompt>
      <View style={styles.row} role="alert">
        <Text style={styles.title}>{title}</Text>
        <MapButton style={styles.button} isRed label={btnText} onPress={onConfirm} />
        <Touchable style={styles.close} aria-label={t("common.close")} hitSlop={8} onPress={onClose}>
          <Icon of={X} size={22} color={colors.body} />
        </Touchable>
      </View>
    </BottomPrompt>
  );
}

const useStyles = designStyles({
  row: { ...inRow, gap: 20, paddingVertical: 12, paddingLeft: 24, paddingRight: 12 },
  title: { flexGrow: 1, flexShrink: 1, fontSize: 18, lineHeight: 26, color: colors.text },
  button: { width: "auto", minWidth: 140, height: 48, paddingHorizontal: 16 },
  close: { ...centered, square: 32 },
});

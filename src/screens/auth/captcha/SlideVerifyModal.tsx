import X from "lucide-react-native/icons/x";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { SlideVerify } from "./SlideVerify";
import type { SlideVerifyProps } from "./useSlideVerify";

type SlideVerifyModalProps = SlideVerifyProps & { visible: boolean; onClose: () => void };

/** Asks for a solved puzzle. What is still under way ends with the dialog. */
export function SlideVerifyModal({ visible, onClose, ...puzzle }: SlideVerifyModalProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <DialogCard isOpen={visible} width={560} closesBeside={false} onClose={onClose}>
      <View style={styles.header}>
        <Text style={styles.title}>{t("auth.slideVerify.modalTitle")}</Text>
        <Touchable aria-label={t("common.close")} hitSlop={12} onPress={onClose}>
          <Icon of={X} size={24} color={colors.muted} />
        </Touchable>
      </View>
      <SlideVerify {...puzzle} />
    </DialogCard>
  );
}

const useStyles = designStyles({
  header: { flexDirection: "row", alignItems: "center", gap: 12, margin: 16, marginTop: 20 },
  title: { flex: 1, fontSize: 18, lineHeight: 26, fontWeight: "600", color: colors.text },
});

import { LinearGradient } from "expo-linear-gradient";
import ChevronRight from "lucide-react-native/icons/chevron-right";
import Info from "lucide-react-native/icons/info";
import Plus from "lucide-react-native/icons/plus";
import { StyleSheet, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, dashed, designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

type VideoUploadAreaProps = {
  /** Disables the upload. The requirements can always be read. */
  disabled: boolean;
  onPickVideo: () => void;
  onShowRequirements: () => void;
};

const glow = {
  colors: ["#EA9659", "#EA9659", "#EA9659CC", "#EA965973", "#EA965924"],
  locations: [0, 0.38, 0.58, 0.8, 1],
} as const;

export function VideoUploadArea({ disabled, onPickVideo, onShowRequirements }: VideoUploadAreaProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <>
      <Touchable style={styles.banner} hitSlop={8} onPress={onShowRequirements}>
        <LinearGradient style={[StyleSheet.absoluteFill, styles.glow]} {...glow} start={[0, 0]} end={[1, 0]} />
        <Icon of={Info} size={20} color={colors.surface} />
        <Text style={styles.requirements}>{t("imitate.requirementsTitle")}</Text>
        <Icon of={ChevronRight} size={20} color={colors.warm} />
      </Touchable>
      <Touchable style={[styles.tile, disabled && styles.disabled]} disabled={disabled} onPress={onPickVideo}>
        <View style={styles.prompt}>
          <Icon of={Plus} size={24} />
          <Text style={styles.title}>{t("imitate.uploadVideo")}</Text>
        </View>
        <Text style={styles.hint}>{t("imitate.uploadHint")}</Text>
      </Touchable>
    </>
  );
}

const useStyles = designStyles({
  banner: { ...inRow, height: 32, gap: 8, paddingHorizontal: 12 },
  glow: { borderRadius: 8 },
  requirements: { flex: 1, fontSize: 16, lineHeight: 24, fontWeight: "600", color: colors.surface },
  tile: {
    ...centered,
    ...dashed,
    height: 144,
    gap: 8,
    marginTop: 16,
    borderColor: "#333847",
    backgroundColor: colors.well,
  },
  disabled: { opacity: 0.4 },
  prompt: { ...inRow, gap: 8 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  hint: { fontSize: 16, lineHeight: 24, textAlign: "center", color: colors.muted },
});

import Plus from "lucide-react-native/icons/plus";
import { Image, StyleSheet, Text } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, dashed, designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

type FaceBoxProps = { image: string; isUploading: boolean; onPress: () => void };

/** A guest's picture, or a place for one. A press lets the user pick another picture. */
export function FaceBox({ image, isUploading, onPress }: FaceBoxProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Touchable
      style={[styles.box, isUploading && styles.dimmed]}
      aria-label={t("vip.vipModal.uploadAvatar")}
      aria-busy={isUploading}
      disabled={isUploading}
      onPress={onPress}
    >
      {isUploading ? (
        <Text style={styles.title} role="status">
          {t("common.uploading")}
        </Text>
      ) : image ? (
        <Image style={StyleSheet.absoluteFill} source={{ uri: image }} resizeMode="cover" />
      ) : (
        <>
          <Icon of={Plus} size={40} color={colors.stopText} />
          <Text style={styles.title}>{t("vip.vipModal.uploadAvatar")}</Text>
          <Text style={styles.formats}>{t("vip.vipModal.supportedFormats")}</Text>
        </>
      )}
    </Touchable>
  );
}

const useStyles = designStyles({
  box: {
    ...centered,
    ...dashed,
    square: 276,
    borderColor: colors.muted,
    overflow: "hidden",
    backgroundColor: colors.field,
  },
  dimmed: { opacity: 0.5 },
  title: { marginTop: 8, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  formats: { marginTop: 4, fontSize: 16, lineHeight: 24, color: colors.muted },
});

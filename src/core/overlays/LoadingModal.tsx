import { ActivityIndicator, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { BusyDots } from "@/core/views/waiting/BusyDots";
import { useTranslation } from "@/texts";

import { Overlay } from "./Overlay";

type LoadingModalProps = {
  visible?: boolean;
  text?: string;
  /** Shows jumping dots instead of the spinner. */
  showAnimation?: boolean;
  textColor?: string;
  /** For long waits: a darker background and larger text. */
  isLong?: boolean;
};

/** Blocks the whole screen until the caller closes it. */
export function LoadingModal({
  visible = false,
  text,
  showAnimation = false,
  textColor = colors.muted,
  isLong = false,
}: LoadingModalProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Overlay isOpen={visible} isDimmed={false}>
      <View style={[styles.backdrop, isLong && styles.dark]}>
        {showAnimation ? <BusyDots /> : <ActivityIndicator size="large" color={colors.text} />}
        <Text style={[styles.text, isLong && styles.largeText, { color: textColor }]} role="status">
          {text ?? t("common.loading")}
        </Text>
      </View>
    </Overlay>
  );
}

const useStyles = designStyles({
  backdrop: { ...centered, flex: 1, gap: 16, backgroundColor: "#00000080" },
  dark: { backgroundColor: "#000000B3" },
  text: { fontSize: 18, lineHeight: 26 },
  largeText: { fontSize: 24, lineHeight: 32 },
});

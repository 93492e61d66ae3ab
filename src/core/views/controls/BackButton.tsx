import { Text } from "react-native";
import Svg, { Path } from "react-native-svg";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { goBack } from "@/core/goBack";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

type BackButtonProps = {
  /** Usually the screen's title. */
  text?: string;
  /** Called instead of going back one screen. */
  onPress?: () => void;
};

export function BackButton({ text, onPress }: BackButtonProps) {
  const styles = useStyles();
  const { scaledWidth, scaledHeight } = useDesignScale();
  const { t } = useTranslation();
  return (
    <Touchable style={styles.row} aria-label={text || t("common.back")} hitSlop={12} onPress={onPress ?? goBack}>
      <Svg width={scaledWidth(16)} height={scaledHeight(32)} viewBox="0 0 16 32">
        <Path
          d="M11 9l-7 7 7 7"
          fill="none"
          stroke={colors.muted}
          strokeWidth={2}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      </Svg>
      <Text style={styles.text}>{text ?? t("common.back")}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  row: { ...inRow, gap: 8 },
  text: { fontSize: 22, lineHeight: 32, fontWeight: "500", color: colors.muted },
});

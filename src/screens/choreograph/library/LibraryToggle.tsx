import type { ViewStyle } from "react-native";
import Svg, { Path } from "react-native-svg";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

type LibraryToggleProps = { isOpen: boolean; onPress: () => void; style: ViewStyle };

/** The tab that folds the library away, and brings it back. */
export function LibraryToggle({ isOpen, onPress, style }: LibraryToggleProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { scaledWidth, scaledHeight } = useDesignScale();
  return (
    <Touchable
      style={[styles.tab, !isOpen && styles.alone, style]}
      aria-label={t("choreograph.sidebar.library")}
      aria-expanded={isOpen}
      onPress={onPress}
    >
      <Svg width={scaledWidth(16)} height={scaledHeight(32)} viewBox="0 0 16 32">
        <Path
          d={isOpen ? "M11 9l-6 7 6 7" : "M5 9l6 7-6 7"}
          fill="none"
          stroke={colors.muted}
          strokeWidth={2}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      </Svg>
    </Touchable>
  );
}

const useStyles = designStyles({
  tab: {
    width: 32,
    height: 194,
    alignItems: "center",
    justifyContent: "center",
    borderTopRightRadius: 16,
    borderBottomRightRadius: 16,
    backgroundColor: colors.well,
  },
  alone: { backgroundColor: colors.surface },
});

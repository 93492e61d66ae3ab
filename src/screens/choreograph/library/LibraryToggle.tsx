import ChevronLeft from "lucide-react-native/icons/chevron-left";
import ChevronRight from "lucide-react-native/icons/chevron-right";
import type { ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

type LibraryToggleProps = { isOpen: boolean; onPress: () => void; style: ViewStyle };

export function LibraryToggle({ isOpen, onPress, style }: LibraryToggleProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Touchable
      style={[styles.tab, !isOpen && styles.alone, style]}
      aria-label={t("choreograph.sidebar.library")}
      aria-expanded={isOpen}
      onPress={onPress}
    >
      <Icon of={isOpen ? ChevronLeft : ChevronRight} size={24} color={colors.muted} />
    </Touchable>
  );
}

const useStyles = designStyles({
  tab: {
    ...centered,
    width: 32,
    height: 194,
    borderTopRightRadius: 16,
    borderBottomRightRadius: 16,
    backgroundColor: colors.well,
  },
  alone: { backgroundColor: colors.surface },
});

import Check from "lucide-react-native/icons/check";
import Plus from "lucide-react-native/icons/plus";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, bordered, inRow } from "@/core/design/designStyles";
import { toastApi } from "@/core/overlays/toastApi";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { Sheen } from "../canvas/Sheen";
import { Tile } from "../canvas/Tile";

type ChoiceRowProps = {
  icon: Drawing;
  label: string;
  color: string;
  isChosen: boolean;
  /** Missing if the entry is not available yet. */
  onPress?: () => void;
};

/** A trigger or an action in a list. A press chooses it at once. */
export function ChoiceRow({ icon, label, color, isChosen, onPress }: ChoiceRowProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Touchable
      style={[styles.row, !onPress && styles.later, isChosen && !!onPress && styles.chosen]}
      aria-selected={isChosen}
      activeOpacity={onPress ? 0.8 : 1}
      onPress={onPress ?? (() => toastApi.info(t("common.comingSoon")))}
    >
      {onPress && <Sheen />}
      <Tile icon={icon} color={onPress && color} />
      <Text style={[styles.label, !onPress && styles.dimmed]}>{label}</Text>
      {onPress && <Icon of={isChosen ? Check : Plus} size={24} color={isChosen ? colors.text : colors.muted} />}
    </Touchable>
  );
}

const useStyles = designStyles({
  row: {
    ...bordered,
    ...inRow,
    gap: 16,
    paddingVertical: 15,
    paddingLeft: 15,
    paddingRight: 23,
    borderRadius: 12,
    backgroundColor: colors.well,
  },
  later: { borderColor: "transparent" },
  chosen: { borderColor: colors.pressed, backgroundColor: colors.control },
  label: { flex: 1, fontSize: 22, lineHeight: 30, fontWeight: "500", color: colors.text },
  dimmed: { color: colors.muted },
});

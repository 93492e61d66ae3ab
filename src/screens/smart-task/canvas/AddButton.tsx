import Plus from "lucide-react-native/icons/plus";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { Sheen } from "./Sheen";

type AddButtonProps = {
  isLarge?: boolean;
  label?: string;
  onPress: () => void;
};

export function AddButton({ isLarge = false, label, onPress }: AddButtonProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Touchable
      style={[styles.button, isLarge && styles.large, !!label && styles.labelled]}
      aria-label={label ?? t("smartTask.canvas.operation")}
      activeOpacity={0.7}
      onPress={onPress}
    >
      <Sheen />
      <Icon of={Plus} size={16} />
      {!!label && <Text style={styles.label}>{label}</Text>}
    </Touchable>
  );
}

const useStyles = designStyles({
  button: {
    ...inRow,
    square: 40,
    justifyContent: "center",
    gap: 6,
    borderWidth: 2,
    borderRadius: 12,
    borderColor: colors.line,
    backgroundColor: colors.well,
  },
  large: { square: 48 },
  labelled: { width: "auto", height: 40, paddingLeft: 10, paddingRight: 14 },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.text },
});

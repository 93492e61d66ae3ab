import RotateCw from "lucide-react-native/icons/rotate-cw";
import { Text } from "react-native";
import Animated from "react-native-reanimated";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { spinStyle } from "@/core/views/waiting/spinStyle";

type RescanButtonProps = {
  label: string;
  color?: string;
  isBusy: boolean;
  onPress: () => void;
};

/** Searches for Wi-Fi networks, or for robots in the network, once more. */
export function RescanButton({ label, color = colors.text, isBusy, onPress }: RescanButtonProps) {
  const styles = useStyles();
  return (
    <Touchable style={[styles.button, isBusy && styles.disabled]} hitSlop={12} disabled={isBusy} onPress={onPress}>
      <Animated.View style={isBusy && spinStyle(360, 1_200)}>
        <Icon of={RotateCw} size={20} color={color} />
      </Animated.View>
      <Text style={[styles.label, { color }]}>{label}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  button: { ...inRow, gap: 8 },
  disabled: { opacity: 0.5 },
  label: { fontSize: 18, lineHeight: 26, fontWeight: "500" },
});

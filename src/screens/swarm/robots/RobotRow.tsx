import Check from "lucide-react-native/icons/check";
import { View } from "react-native";
import Animated from "react-native-reanimated";

import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

import { RobotCard } from "../RobotCard";

type RobotRowProps = { accid: string; isSelected: boolean; disabled: boolean; onPress: () => void };

export function RobotRow({ accid, isSelected, disabled, onPress }: RobotRowProps) {
  const styles = useStyles();
  const fade = { opacity: disabled ? 0.4 : 1, transitionProperty: "opacity", transitionDuration: 120 } as const;
  return (
    <Animated.View style={fade}>
      <Touchable
        style={styles.row}
        role="checkbox"
        aria-label={accid}
        aria-checked={isSelected}
        disabled={disabled}
        onPress={onPress}
      >
        <View style={[styles.box, isSelected && styles.checked]}>{isSelected && <Icon of={Check} size={18} />}</View>
        <RobotCard style={styles.card} accid={accid} isLit={isSelected} />
      </Touchable>
    </Animated.View>
  );
}

const useStyles = designStyles({
  row: { ...inRow, gap: 16 },
  box: { ...centered, square: 28, borderWidth: 1.5, borderRadius: 8, borderColor: colors.muted },
  checked: { borderColor: colors.goFilled, backgroundColor: colors.goFilled },
  card: { flex: 1 },
});

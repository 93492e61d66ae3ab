import Check from "lucide-react-native/icons/check";
import { Image, Text, View } from "react-native";
import Animated from "react-native-reanimated";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

import { portraitOf } from "../portraits";

type RobotRowProps = { accid: string; isTicked: boolean; disabled: boolean; onPress: () => void };

export function RobotRow({ accid, isTicked, disabled, onPress }: RobotRowProps) {
  const styles = useStyles();
  const fade = { opacity: disabled ? 0.4 : 1, transitionProperty: "opacity", transitionDuration: 120 } as const;
  return (
    <Animated.View style={fade}>
      <Touchable
        style={styles.row}
        role="checkbox"
        aria-label={accid}
        aria-checked={isTicked}
        disabled={disabled}
        onPress={onPress}
      >
        <View style={[styles.box, isTicked && styles.ticked]}>{isTicked && <Icon of={Check} size={18} />}</View>
        <View style={[styles.card, isTicked && styles.chosen]}>
          <Image style={styles.portrait} source={portraitOf(accid)} />
          <Text style={[styles.accid, !isTicked && styles.idle]} numberOfLines={1}>
            {accid}
          </Text>
        </View>
      </Touchable>
    </Animated.View>
  );
}

const useStyles = designStyles({
  row: { height: 72, flexDirection: "row", alignItems: "center", gap: 16 },
  box: {
    square: 28,
    alignItems: "center",
    justifyContent: "center",
    borderWidth: 1.5,
    borderRadius: 8,
    borderColor: colors.muted,
  },
  ticked: { borderColor: colors.goFilled, backgroundColor: colors.goFilled },
  card: {
    flex: 1,
    height: 72,
    flexDirection: "row",
    alignItems: "center",
    gap: 16,
    paddingHorizontal: 20,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: "transparent",
    backgroundColor: colors.surface,
    overflow: "hidden",
  },
  chosen: { borderColor: colors.edge, backgroundColor: colors.control },
  portrait: { square: 72, marginTop: 4 },
  accid: {
    flexShrink: 1,
    fontSize: 20,
    lineHeight: 28,
    fontWeight: "500",
    fontVariant: ["tabular-nums"],
    color: colors.text,
  },
  idle: { color: colors.body },
});

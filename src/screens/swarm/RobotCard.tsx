import type { ReactNode } from "react";
import { Image, type StyleProp, Text, View, type ViewStyle } from "react-native";

import pemko from "@/assets/profile/robot-pemko.webp";
import zefra from "@/assets/profile/robot-zefra.webp";
import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { resolveProductLineFromAccid } from "@/core/robotTypes";

type RobotCardProps = {
  accid: string;
  /** `true` highlights the card, `false` dims it. */
  isLit?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Shown at the right end of the card. */
  children?: ReactNode;
};

const portraits = { zefra, pemko };

/** One robot of a list, with its picture and its name. */
export function RobotCard({ accid, isLit, style, children }: RobotCardProps) {
  const styles = useStyles();
  return (
    <View style={[styles.card, style, isLit && styles.lit]}>
      <Image style={styles.portrait} source={portraits[resolveProductLineFromAccid(accid)]} />
      <Text style={[styles.accid, isLit === false && styles.dim]} numberOfLines={1}>
        {accid}
      </Text>
      {children}
    </View>
  );
}

const useStyles = designStyles({
  card: {
    ...inRow,
    height: 72,
    gap: 16,
    paddingHorizontal: 20,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: "transparent",
    backgroundColor: colors.surface,
    overflow: "hidden",
  },
  lit: { borderColor: colors.edge, backgroundColor: colors.control },
  portrait: { square: 72, marginTop: 4 },
  accid: {
    flex: 1,
    fontSize: 20,
    lineHeight: 28,
    fontWeight: "500",
    fontVariant: ["tabular-nums"],
    color: colors.text,
  },
  dim: { color: colors.body },
});

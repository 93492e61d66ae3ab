import { LinearGradient } from "expo-linear-gradient";
import { StyleSheet, Text, useWindowDimensions, View } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { Overlay } from "@/core/overlays/Overlay";
import { Touchable } from "@/core/views/Touchable";

import { type Box, placeMenu } from "./placeMenu";

type CardMenuProps = {
  button: Box;
  /** For how many items there shall be room beside the button. */
  room: number;
  items: { label: string; onPress: () => void }[];
  onClose: () => void;
};

/** Opens beside the button of a card. */
export function CardMenu({ button, room, items, onClose }: CardMenuProps) {
  const styles = useStyles();
  const { scaledWidth, scaledHeight } = useDesignScale();
  const { height } = useWindowDimensions();
  const size = { width: scaledWidth(200), height: scaledHeight(46 * room + 32) };
  return (
    <Overlay isOpen role="menu" isDimmed={false} onClose={onClose}>
      <View style={[styles.menu, placeMenu(button, size, height)]}>
        <LinearGradient style={[StyleSheet.absoluteFill, styles.surface]} colors={gradients.dialog} />
        {items.map(({ label, onPress }) => (
          <CardMenuItem key={label} label={label} onPress={onPress} />
        ))}
      </View>
    </Overlay>
  );
}

function CardMenuItem({ label, onPress }: { label: string; onPress: () => void }) {
  const styles = useStyles();
  return (
    <Touchable style={styles.item} role="menuitem" onPress={onPress}>
      <Text style={styles.label}>{label}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  menu: {
    position: "absolute",
    width: 200,
    gap: 4,
    padding: 15,
    borderWidth: 1,
    borderRadius: 30,
    borderColor: "#F5F5F524",
  },
  surface: { borderRadius: 29 },
  item: { alignItems: "center", paddingVertical: 9, paddingHorizontal: 24, borderRadius: 8 },
  label: { fontSize: 20, lineHeight: 28, color: colors.text },
});

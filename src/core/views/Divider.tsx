import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

export function Divider({ isVertical = false }: { isVertical?: boolean }) {
  const styles = useStyles();
  return <View style={isVertical ? styles.vertical : styles.horizontal} />;
}

const useStyles = designStyles({
  horizontal: { alignSelf: "stretch", height: 1, backgroundColor: colors.line },
  vertical: { alignSelf: "stretch", width: 1, backgroundColor: colors.line },
});

import type { ReactNode } from "react";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

/** In design pixels. */
export const BAR_HEIGHT = 68;

/** Below the picture: where the knob slides. Empty while there is no puzzle. */
export function SlideBar({ children }: { children?: ReactNode }) {
  const styles = useStyles();
  return <View style={styles.bar}>{children}</View>;
}

const useStyles = designStyles({
  bar: { height: BAR_HEIGHT, marginTop: 30, justifyContent: "center", borderRadius: 12, backgroundColor: colors.well },
});

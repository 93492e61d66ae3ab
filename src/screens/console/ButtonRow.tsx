import type { ReactNode } from "react";
import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { useVoiceQuickEntryStore } from "@/core/useVoiceQuickEntryStore";
import { useRobotAbilities } from "@/robot-link";

/** A row of buttons. If the user wants the floating talk button, the end of the row stays free for it. */
export function ButtonRow({ children }: { children: ReactNode }) {
  const styles = useStyles();
  const { hasVoice } = useRobotAbilities();
  const isWanted = useVoiceQuickEntryStore(({ enabled }) => enabled);
  return <View style={[styles.row, hasVoice && isWanted && styles.besideTalk]}>{children}</View>;
}

const useStyles = designStyles({
  row: { flexDirection: "row", gap: 16 },
  besideTalk: { marginRight: 120 },
});

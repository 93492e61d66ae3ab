import { type ReactNode, useState } from "react";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { PressGuard } from "@/core/overlays/PressGuard";
import { FADE_HEIGHT } from "@/core/views/FadedList";
import { FadedRows } from "@/core/views/FadedRows";

export function PanelArea({ isAboveTalk, children }: { isAboveTalk: boolean; children: ReactNode }) {
  const styles = useStyles();
  const [isStill, setIsStill] = useState(true);

  /**
   * A report of the robot may show or hide rows at any time. Another button may then move under the finger, so
   * `PressGuard` starts again, and ignores presses for a moment.
   */
  function handleSize() {
    setIsStill(false);
    setTimeout(() => setIsStill(true));
  }
  return (
    // A list instead of a scroll view: long lists inside it then render only their visible rows.
    <FadedRows
      style={[styles.area, isAboveTalk && styles.aboveTalk]}
      background={isAboveTalk ? colors.screenFoot : colors.background}
      data={[]}
      renderItem={null}
      ListHeaderComponent={<PressGuard isInFront={isStill}>{children}</PressGuard>}
      ListHeaderComponentStyle={styles.content}
      contentContainerStyle={styles.whole}
      keyboardShouldPersistTaps="handled"
      onContentSizeChange={handleSize}
    />
  );
}

const useStyles = designStyles({
  // The last card ends 24 pixels above the edge of the screen. A longer panel fades out below that.
  area: { position: "absolute", left: 356, top: 96, width: 900, bottom: 24 - FADE_HEIGHT },
  // Leaves room for the button to talk, so that it covers nothing that can be pressed.
  aboveTalk: { bottom: 144 - FADE_HEIGHT },
  // Makes the content at least as high as the area, for panels that fill it.
  whole: { flexGrow: 1 },
  content: { flexGrow: 1, gap: 16 },
});

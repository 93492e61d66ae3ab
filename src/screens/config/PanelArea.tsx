import { type ReactNode, useState } from "react";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { PressGuard } from "@/core/overlays/PressGuard";
import { FADE } from "@/core/views/FadedList";
import { FadedRows } from "@/core/views/FadedRows";

/** Holds a panel, which may be longer than the screen. */
export function PanelArea({ isAboveTalk, children }: { isAboveTalk: boolean; children: ReactNode }) {
  const styles = useStyles();
  const [isStill, setIsStill] = useState(true);

  /** Rows come and go, also as the robot tells: what has moved under a finger by that takes no press at once. */
  function handleSize() {
    setIsStill(false);
    setTimeout(() => setIsStill(true));
  }
  return (
    // Long lists within it draw only what is in sight.
    <FadedRows
      style={[styles.area, isAboveTalk && styles.aboveTalk]}
      ground={isAboveTalk ? colors.screenFoot : colors.ground}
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
  // The last card ends 24 above the screen's edge, clear of where a longer panel fades.
  area: { position: "absolute", left: 356, top: 96, width: 900, bottom: 24 - FADE },
  // The button to talk with floats below, over nothing that can be pressed.
  aboveTalk: { bottom: 144 - FADE },
  // As high as the area at least, for panels that fill it.
  whole: { flexGrow: 1 },
  content: { flexGrow: 1, gap: 16 },
});

import { type ReactNode, useState } from "react";
import { FlatList } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Appearing } from "@/core/overlays/Appearing";
import { FadedList } from "@/core/views/FadedList";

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
    <FadedList style={[styles.area, isAboveTalk && styles.aboveTalk]} ground={colors.screenFoot}>
      {/* Long lists within it draw only what is in sight. */}
      <FlatList
        data={[]}
        renderItem={null}
        ListHeaderComponent={<Appearing isInFront={isStill}>{children}</Appearing>}
        ListHeaderComponentStyle={styles.content}
        contentContainerStyle={styles.whole}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        onContentSizeChange={handleSize}
      />
    </FadedList>
  );
}

const useStyles = designStyles({
  area: { position: "absolute", left: 356, top: 96, width: 900, bottom: 0 },
  // The button to talk with floats below, over nothing that can be pressed.
  aboveTalk: { bottom: 120 },
  // As high as the area at least, for panels that fill it.
  whole: { flexGrow: 1 },
  content: { flexGrow: 1, gap: 16, paddingBottom: 24 },
});

import { LinearGradient } from "expo-linear-gradient";
import { type ReactNode, useState } from "react";
import { FlatList, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Appearing } from "@/core/overlays/Appearing";

/** Holds a panel, which may be longer than the screen: while there is more below, it fades into the ground. */
export function PanelArea({ isAboveTalk, children }: { isAboveTalk: boolean; children: ReactNode }) {
  const styles = useStyles();
  const [height, setHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  const [top, setTop] = useState(0);
  const [isStill, setIsStill] = useState(true);

  /** Rows come and go, also as the robot tells: what has moved under a finger by that takes no press at once. */
  function handleSize(_: number, newHeight: number) {
    setContentHeight(newHeight);
    setIsStill(false);
    setTimeout(() => setIsStill(true));
  }
  const hasMore = contentHeight - height - top > 1;
  return (
    <View style={[styles.area, isAboveTalk && styles.aboveTalk]}>
      {/* Long lists within it draw only what is in sight. */}
      <FlatList
        data={[]}
        renderItem={null}
        ListHeaderComponent={<Appearing isInFront={isStill}>{children}</Appearing>}
        ListHeaderComponentStyle={styles.content}
        contentContainerStyle={styles.whole}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={50}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        onContentSizeChange={handleSize}
        onScroll={({ nativeEvent }) => setTop(nativeEvent.contentOffset.y)}
      />
      {hasMore && (
        <View style={styles.fade} pointerEvents="none">
          <LinearGradient style={styles.shade} colors={[`${colors.screenFoot}00`, colors.screenFoot]} />
        </View>
      )}
    </View>
  );
}

const useStyles = designStyles({
  area: { position: "absolute", left: 356, top: 96, width: 900, bottom: 0 },
  // The button to talk with floats below, over nothing that can be pressed.
  aboveTalk: { bottom: 120 },
  // As high as the area at least, for panels that fill it.
  whole: { flexGrow: 1 },
  content: { flexGrow: 1, gap: 16, paddingBottom: 24 },
  fade: { position: "absolute", left: 0, right: 0, bottom: 0, height: 64 },
  shade: { flex: 1 },
});

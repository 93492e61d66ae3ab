import { Text, View } from "react-native";
import { Gesture, GestureDetector } from "react-native-gesture-handler";
import { useSharedValue } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";

import { colors } from "@/core/design/colors";
import { at, centered, designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";

import { haptics } from "../haptics";

type SpeedSliderProps = {
  /** One label for each step. */
  labels: string[];
  /** Where the first step is in the panel, and the distance between two steps, in design pixels. */
  firstCenter: number;
  gap: number;
  /** -1: no step is selected. */
  activeIndex: number;
  busy: boolean;
  onChange: (index: number) => void;
};

/** The touch area within the panel, in design pixels. */
const AREA = { left: 50, top: 63, width: 596, height: 70 };

/** A tap selects the nearest step. A drag moves from step to step. */
export function SpeedSlider(props: SpeedSliderProps) {
  const { labels, firstCenter, gap, activeIndex, busy, onChange } = props;
  const styles = useStyles();
  const { scaledWidth } = useDesignScale();
  const first = scaledWidth(firstCenter - AREA.left);
  const distance = scaledWidth(gap);
  /** The step that the finger has reached. */
  const touched = useSharedValue(activeIndex);

  const choose = (index: number) => {
    haptics.tick();
    onChange(index);
  };
  function touch(x: number) {
    "worklet";
    const index = Math.min(Math.max(Math.round((x - first) / distance), 0), labels.length - 1);
    if (index === touched.get()) return;
    touched.set(index);
    scheduleOnRN(choose, index);
  }
  const drag = Gesture.Pan()
    .minDistance(0)
    .onBegin(({ x }) => {
      touched.set(activeIndex);
      touch(x);
    })
    .onUpdate(({ x }) => touch(x))
    // A browser does not report a move that ends outside the area, so the place where the finger is lifted counts as
    // well.
    .onTouchesUp(({ changedTouches: [finger] }) => finger && touch(finger.x));

  return (
    <>
      <View style={styles.rail} />
      {labels.map((label, index) => {
        const isActive = index === activeIndex;
        return (
          <View
            key={label}
            style={[styles.stop, { left: scaledWidth(firstCenter + gap * index - gap / 2), width: distance }]}
          >
            <View style={styles.mark}>
              {isActive ? (
                <View style={styles.halo}>
                  <View style={styles.core}>{busy && <LoadingImage style={styles.spinner} duration={1000} />}</View>
                </View>
              ) : (
                <View style={styles.dot} />
              )}
            </View>
            <Text style={[styles.label, isActive && styles.activeLabel]}>{label}</Text>
          </View>
        );
      })}
      <GestureDetector gesture={drag}>
        <View style={styles.area} />
      </GestureDetector>
    </>
  );
}

const useStyles = designStyles({
  rail: { ...at(50, 86, 596, 2), borderRadius: 1, backgroundColor: colors.line },
  stop: { position: "absolute", top: 71, height: 60, alignItems: "center" },
  mark: { ...centered, height: 32 },
  halo: { ...centered, square: 32, borderRadius: 16, backgroundColor: `${colors.goFilled}4D` },
  core: { ...centered, square: 24, borderRadius: 12, backgroundColor: colors.goFilled },
  spinner: { square: 16 },
  dot: { square: 6, borderRadius: 3, backgroundColor: colors.muted },
  label: { marginTop: 3, fontSize: 14, lineHeight: 20, fontWeight: "500", color: colors.muted },
  activeLabel: { fontSize: 16, fontWeight: "700", color: colors.go },
  area: at(AREA.left, AREA.top, AREA.width, AREA.height),
});

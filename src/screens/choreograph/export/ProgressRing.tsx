import { useEffect, useState } from "react";
import { Text, View } from "react-native";
import Svg, { Circle, Path } from "react-native-svg";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";

const GLIDE_MS = 300;
const RADIUS = 86;

const pointAt = (radius: number, share: number) => {
  const angle = share * 2 * Math.PI - Math.PI / 2;
  return [100 + radius * Math.cos(angle), 100 + radius * Math.sin(angle)] as const;
};
const ticks = Array.from({ length: 72 }, (_, i) => {
  const [from, to] = [pointAt(94, i / 72), pointAt(i % 6 ? 97 : 100, i / 72)];
  return `M${from.join(" ")}L${to.join(" ")}`;
}).join("");

/** How much is done, in percent. The arc glides to each new value. */
export function ProgressRing({ progress }: { progress: number }) {
  const styles = useStyles();
  const { scaledWidth } = useDesignScale();
  const shown = useGliding(progress);
  // A whole round would be none.
  const share = Math.min(shown / 100, 0.9999);
  const [x, y] = pointAt(RADIUS, share);
  const size = scaledWidth(240);
  return (
    <View style={styles.ring} role="progressbar" aria-valuenow={progress}>
      <Svg width={size} height={size} viewBox="0 0 200 200">
        <Path d={ticks} stroke={colors.text} strokeOpacity={0.3} strokeWidth={1} strokeLinecap="round" />
        <Circle
          cx={100}
          cy={100}
          r={RADIUS}
          fill={colors.ground}
          fillOpacity={0.25}
          stroke={colors.text}
          strokeOpacity={0.14}
          strokeWidth={3}
        />
        <Path
          d={`M100 14A${RADIUS} ${RADIUS} 0 ${share > 0.5 ? 1 : 0} 1 ${x} ${y}`}
          fill="none"
          stroke={colors.go}
          strokeWidth={4}
          strokeLinecap="round"
        />
        <Circle cx={x} cy={y} r={9} fill={colors.go} fillOpacity={0.3} />
        <Circle cx={x} cy={y} r={4.5} fill={colors.text} />
      </Svg>
      <View style={styles.middle}>
        <Text style={styles.number}>
          {progress}
          <Text style={styles.percent}>%</Text>
        </Text>
      </View>
    </View>
  );
}

function useGliding(target: number) {
  const [shown, setShown] = useState(target);
  useEffect(() => {
    const start = performance.now();
    let from: number | undefined;
    let frame = requestAnimationFrame(function glide(now) {
      const part = Math.min(Math.max((now - start) / GLIDE_MS, 0), 1);
      setShown((last) => {
        from ??= last;
        return from + (target - from) * part * (2 - part);
      });
      if (part < 1) frame = requestAnimationFrame(glide);
    });
    return () => cancelAnimationFrame(frame);
  }, [target]);
  return shown;
}

const useStyles = designStyles({
  ring: { width: 400, height: 240, alignItems: "center", justifyContent: "center", marginTop: 48 },
  middle: {
    position: "absolute",
    left: 0,
    right: 0,
    top: 0,
    bottom: 0,
    alignItems: "center",
    justifyContent: "center",
  },
  number: {
    fontSize: 64,
    lineHeight: 76,
    fontWeight: "600",
    letterSpacing: -1.2,
    fontVariant: ["tabular-nums"],
    color: colors.text,
  },
  percent: { fontSize: 32, fontWeight: "500", color: colors.body },
});

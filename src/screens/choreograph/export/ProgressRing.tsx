import { useEffect, useState } from "react";
import { StyleSheet, Text, View } from "react-native";
import Svg, { Circle } from "react-native-svg";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";

const GLIDE_MS = 300;
const RADIUS = 86;

const CIRCUMFERENCE = 2 * Math.PI * RADIUS;

/** Shows the progress in percent. The arc moves smoothly to each new value. */
export function ProgressRing({ progress }: { progress: number }) {
  const styles = useStyles();
  const { scaledWidth } = useDesignScale();
  const shown = useGliding(progress);
  const angle = (shown / 50) * Math.PI;
  const [x, y] = [100 + RADIUS * Math.cos(angle), 100 + RADIUS * Math.sin(angle)];
  const ring = { cx: 100, cy: 100, fill: "none" };
  const size = scaledWidth(240);
  return (
    <View style={styles.ring} role="progressbar" aria-valuenow={progress}>
      <Svg style={styles.drawing} width={size} height={size} viewBox="0 0 200 200">
        <Circle {...ring} r={96} stroke={colors.text} strokeOpacity={0.3} strokeWidth={4} strokeDasharray="1 7.378" />
        <Circle {...ring} r={RADIUS} stroke={colors.text} strokeOpacity={0.14} strokeWidth={3} />
        <Circle
          {...ring}
          r={RADIUS}
          stroke={colors.go}
          strokeWidth={4}
          strokeDasharray={[(shown / 100) * CIRCUMFERENCE, CIRCUMFERENCE]}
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
      setShown((current) => {
        from ??= current;
        return from + (target - from) * part * (2 - part);
      });
      if (part < 1) frame = requestAnimationFrame(glide);
    });
    return () => cancelAnimationFrame(frame);
  }, [target]);
  return shown;
}

const useStyles = designStyles({
  ring: { ...centered, width: 400, height: 240, marginTop: 48 },
  // In an SVG, a circle starts on the right. Turned by 90 degrees, the arc starts at the top.
  drawing: { transform: [{ rotate: "-90deg" }] },
  middle: { ...centered, ...StyleSheet.absoluteFill },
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

import type { ComponentProps } from "react";
import { Text, type TextStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, clockText } from "@/core/design/designStyles";

import { formatTime } from "../works/durations";
import { SeekBar } from "./SeekBar";

type VideoProgressProps = Omit<ComponentProps<typeof SeekBar>, "style"> & {
  /** True if there is no video. */
  isOff?: boolean;
  timeStyle?: TextStyle;
};

/** The current time of a video, its seek bar and its length, for use in a row. */
export function VideoProgress({ isOff = false, timeStyle, ...bar }: VideoProgressProps) {
  const styles = useStyles();
  const time = [styles.time, timeStyle, isOff && styles.dim];
  return (
    <>
      <Text style={time}>{formatTime(bar.currentTime)}</Text>
      <SeekBar style={styles.bar} disabled={isOff} {...bar} />
      <Text style={time}>{formatTime(bar.duration)}</Text>
    </>
  );
}

const useStyles = designStyles({
  time: { ...clockText, minWidth: 36 },
  dim: { color: colors.muted },
  bar: { flex: 1 },
});

import Check from "lucide-react-native/icons/check";
import Plus from "lucide-react-native/icons/plus";
import { useState } from "react";
import { Text, View } from "react-native";
import { useAnimatedReaction, useSharedValue } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";

import { formatClock } from "@/content/works/durations";
import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

import { TeachButton } from "../TeachButton";
import { endOfRecording, LATEST_KEYFRAME } from "./keyframes";
import { KeyframeTrack } from "./KeyframeTrack";
import { useKeyframes } from "./useKeyframes";

type TeachingViewProps = {
  /** Called with the times in the robot's format. */
  onFinish: (times: string[]) => void;
  /** True while the app waits for the robot to end the recording. */
  isEnding: boolean;
  /** True if the recording can only be viewed. */
  isFinished?: boolean;
};

/** The recording moves under a fixed mark, which shows the time of the next keyframe. */
export function TeachingView({ onFinish, isEnding, isFinished = false }: TeachingViewProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const time = useSharedValue(1);
  const [second, setSecond] = useState(1);
  useAnimatedReaction(
    () => Math.round(time.get()),
    (now, before) => {
      if (now !== before) scheduleOnRN(setSecond, now);
    },
  );
  const { keyframes, isRecording, record, finish } = useKeyframes(time, onFinish);
  const isEmpty = keyframes.length < 2;
  const end = isFinished ? endOfRecording(keyframes) : undefined;
  return (
    <>
      <View style={styles.readout}>
        <Text style={styles.now}>{formatClock(end ?? second)}</Text>
        <Text style={styles.longest}>/</Text>
        <Text style={styles.longest}>{formatClock(LATEST_KEYFRAME)}</Text>
      </View>
      <KeyframeTrack time={time} keyframes={keyframes} end={end} disabled={isRecording} />
      {!isFinished && (
        <>
          <View style={styles.head} pointerEvents="none">
            <View style={styles.headLine} />
            <View style={styles.headDot} />
            <Text style={styles.headTime}>{formatClock(second)}</Text>
          </View>
          <View style={styles.buttons}>
            <TeachButton
              icon={Check}
              label={t("manualTeach.finishTeaching")}
              color={isEmpty ? colors.faint : undefined}
              activeOpacity={isEmpty ? 1 : undefined}
              isBusy={isEnding}
              // While the robot records a pose, its time is not in the list yet.
              disabled={isRecording}
              onPress={finish}
            />
            <TeachButton
              icon={Plus}
              label={t(isRecording ? "manualTeach.recording" : "manualTeach.record")}
              isMain
              disabled={isRecording || isEnding}
              onPress={record}
            />
          </View>
        </>
      )}
    </>
  );
}

const useStyles = designStyles({
  readout: { position: "absolute", left: 585, top: 316, flexDirection: "row", gap: 10 },
  now: { fontSize: 16, lineHeight: 24, fontWeight: "500", fontVariant: ["tabular-nums"], color: colors.text },
  longest: { fontSize: 16, lineHeight: 24, fontVariant: ["tabular-nums"], color: colors.muted },
  head: at(618, 379, 44, 206),
  headLine: { ...at(21, 0, 2, 180), backgroundColor: colors.text },
  headDot: { position: "absolute", left: 17, top: 0, square: 10, borderRadius: 5, backgroundColor: colors.text },
  headTime: {
    position: "absolute",
    top: 188,
    width: 44,
    fontSize: 12,
    lineHeight: 18,
    fontWeight: "500",
    textAlign: "center",
    fontVariant: ["tabular-nums"],
    color: colors.text,
  },
  buttons: { position: "absolute", left: 438, top: 618, flexDirection: "row", gap: 24 },
});

import { LinearGradient } from "expo-linear-gradient";
import { Image, StyleSheet, Text, View } from "react-native";
import Svg, { Path } from "react-native-svg";

import pupil from "@/assets/teach/pupil.webp";
import { colors } from "@/core/design/colors";
import { at, designStyles, bordered } from "@/core/design/designStyles";
import { Lines } from "@/core/views/Lines";
import { useHasLongWords, useTranslation } from "@/texts";

/** The outline of a speech bubble with this height. Its tail is on the left. */
const bubbleOf = (height: number) => {
  const middle = height / 2;
  return `M20 .5H422a11.5 11.5 0 0 1 11.5 11.5V${height - 12}a11.5 11.5 0 0 1-11.5 11.5H20a11.5 11.5 0 0 1-11.5-11.5V${middle + 10}L.8 ${middle}L8.5 ${middle - 10}V12A11.5 11.5 0 0 1 20 .5Z`;
};

/** Instructions for teaching, in a speech bubble next to a picture of the robot, and some notes. */
export function Hints() {
  const styles = useStyles();
  const { t } = useTranslation();
  const hasLongWords = useHasLongWords();
  const height = hasLongWords ? 158 : 118;
  return (
    <>
      <View style={styles.banner}>
        <LinearGradient
          style={StyleSheet.absoluteFill}
          start={[0, 0]}
          end={[1, 0]}
          colors={["#3B2A5C", "#242736", "#191C24"]}
          locations={[0, 0.36, 1]}
        />
      </View>
      <Image source={pupil} style={styles.pupil} />
      <View style={hasLongWords ? styles.bubble : styles.lowBubble}>
        <Svg width="100%" height="100%" viewBox={`0 0 434 ${height}`} preserveAspectRatio="none">
          <Path d={bubbleOf(height)} fill={colors.text} fillOpacity={0.08} stroke={colors.text} strokeOpacity={0.12} />
        </Svg>
      </View>
      <Text style={[styles.operation, !hasLongWords && styles.lowOperation]}>{t("manualTeach.hints.operation")}</Text>
      <View style={hasLongWords ? styles.notes : styles.narrowNotes}>
        <Text style={styles.notesTitle}>{t("manualTeach.hints.notesTitle")}</Text>
        <Lines style={styles.note}>{t("manualTeach.hints.notes").trim()}</Lines>
      </View>
    </>
  );
}

const useStyles = designStyles({
  banner: { ...bordered, ...at(24, 104, 1232, 188), borderRadius: 12, overflow: "hidden" },
  pupil: at(62, 121, 142, 170),
  bubble: at(266, 119, 434, 158),
  lowBubble: at(266, 139, 434, 118),
  operation: {
    position: "absolute",
    left: 291,
    top: 140,
    width: 380,
    fontSize: 20,
    lineHeight: 28,
    color: colors.text,
  },
  lowOperation: { top: 170 },
  // With these widths, no line consists of a single word.
  notes: { position: "absolute", right: 20, top: 133, width: 500, paddingRight: 40 },
  narrowNotes: { position: "absolute", right: 100, top: 163, width: 365 },
  notesTitle: { fontSize: 16, lineHeight: 26, fontWeight: "500", color: colors.text },
  note: { fontSize: 16, lineHeight: 26, color: colors.body },
});

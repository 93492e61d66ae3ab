import ChevronDown from "lucide-react-native/icons/chevron-down";
import ChevronUp from "lucide-react-native/icons/chevron-up";
import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { cleanReleaseNotes } from "@/robot-link/firmware/cleanReleaseNotes";
import { useTranslation } from "@/texts";

import { breakLongRuns } from "./breakLongRuns";

const SHORT_LINES = 2;

/** Shows two lines, and the rest on demand. Because of the `key`, other notes start collapsed again. */
export const ReleaseNotes = ({ text }: { text: string }) => <CollapsibleNotes key={text} text={text} />;

function CollapsibleNotes({ text }: { text: string }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isExpanded, setIsExpanded] = useState(false);
  const [height, setHeight] = useState(0);
  const isLong = height > Number(styles.text.lineHeight) * (SHORT_LINES + 0.5);
  const notes = {
    style: styles.text,
    textBreakStrategy: "simple",
    children: breakLongRuns(cleanReleaseNotes(text)),
  } as const;
  return (
    <View>
      <Text {...notes} numberOfLines={isExpanded ? undefined : SHORT_LINES} />
      <View style={styles.measure} pointerEvents="none" aria-hidden>
        <Text
          {...notes}
          style={[styles.text, styles.copy]}
          onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        />
      </View>
      {isLong && (
        <LinkButton
          style={styles.toggle}
          label={t(isExpanded ? "common.collapse" : "common.expand")}
          endIcon={isExpanded ? ChevronUp : ChevronDown}
          onPress={() => setIsExpanded(!isExpanded)}
        />
      )}
    </View>
  );
}

const useStyles = designStyles({
  text: { fontSize: 18, lineHeight: 26, color: colors.body },
  measure: { position: "absolute", left: 0, right: 0, top: 0, height: 0, overflow: "hidden", opacity: 0 },
  // The invisible copy has an absolute position, so that it keeps its full height although its parent has none.
  copy: { position: "absolute", left: 0, right: 0 },
  toggle: { alignSelf: "flex-end", marginTop: 4 },
});

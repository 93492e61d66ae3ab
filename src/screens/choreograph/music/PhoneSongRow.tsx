import Check from "lucide-react-native/icons/check";
import { Text, View } from "react-native";

import { formatTime } from "@/content/works/durations";
import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import type { MediaFile } from "@/platform/mediaLibrary";

import { truncateMiddle } from "./truncateMiddle";

type PhoneSongRowProps = { song: MediaFile; isChosen: boolean; onPress: () => void };

export function PhoneSongRow({ song: { name, duration }, isChosen, onPress }: PhoneSongRowProps) {
  const styles = useStyles();
  return (
    <Touchable
      style={[styles.row, isChosen && styles.chosen]}
      role="checkbox"
      aria-checked={isChosen}
      aria-label={name}
      onPress={onPress}
    >
      <View style={[styles.box, isChosen && styles.checked]}>{isChosen && <Icon of={Check} size={18} />}</View>
      <Text style={styles.name} numberOfLines={1}>
        {truncateMiddle(name)}
      </Text>
      <Text style={styles.duration}>{duration > 0 ? formatTime(duration) : "--:--"}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  row: {
    ...inRow,
    height: 80,
    gap: 16,
    paddingHorizontal: 20,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.raised,
    backgroundColor: colors.raised,
  },
  chosen: { borderColor: `${colors.muted}99`, backgroundColor: "#30353F" },
  box: { ...centered, square: 24, borderWidth: 1.5, borderRadius: 6, borderColor: colors.muted },
  checked: { borderColor: colors.goFilled, backgroundColor: colors.goFilled },
  name: { flex: 1, fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.text },
  duration: { fontSize: 16, lineHeight: 24, fontVariant: ["tabular-nums"], color: colors.body },
});

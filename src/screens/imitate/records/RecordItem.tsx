import FileX from "lucide-react-native/icons/file-x-2";
import { useState } from "react";
import { Image, StyleSheet, Text, View } from "react-native";

import covered from "@/assets/content/video-default-small.webp";
import person from "@/assets/imitate/person.webp";
import { RowPointer } from "@/content/browse/RowPointer";
import { formatTime } from "@/content/works/durations";
import { colors } from "@/core/design/colors";
import { at, centered, designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import type { GenerateRecord } from "./GenerateRecord";
import { VideoThumbnail } from "./VideoThumbnail";

type RecordItemProps = { record: GenerateRecord; isSelected: boolean; onPress: () => void };

const unfinished = {
  queued: { text: "imitate.queued", color: colors.warm },
  generating: { text: "imitate.generatingShort", color: colors.go },
  failed: { text: "imitate.generateFailed", color: colors.stopText },
} as const;

/** A row of the list: the state of a motion or, once it is done, the first picture and the length of its video. */
export function RecordItem({ record: { title, status, video }, isSelected, onPress }: RecordItemProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  /** In seconds. Undefined until the video has loaded. */
  const [length, setLength] = useState<number>();
  const state = status === "done" ? undefined : unfinished[status];
  return (
    <View style={styles.place}>
      {isSelected && <RowPointer />}
      <Touchable
        style={styles.row}
        hitSlop={8}
        activeOpacity={0.9}
        aria-label={title}
        aria-selected={isSelected}
        onPress={onPress}
      >
        <View style={[styles.background, isSelected && styles.selected]}>
          {state && status !== "failed" && <View style={[styles.bar, { backgroundColor: state.color }]} />}
        </View>
        <View style={styles.still}>
          {status === "failed" && <Icon of={FileX} size={32} color={colors.muted} />}
          {state && status !== "failed" && <Image style={styles.picture} source={person} />}
          {/* This picture stays behind the video, because a browser draws a video a moment after it has loaded. */}
          {status === "done" && <Image style={styles.picture} source={covered} />}
          {status === "done" && !!video && <VideoThumbnail style={styles.picture} video={video} onReady={setLength} />}
          {status === "done" && length === undefined && <Image style={styles.picture} source={covered} />}
        </View>
        <View style={styles.about}>
          <Text style={styles.title} numberOfLines={1}>
            {title}
          </Text>
          {state && <Text style={[styles.detail, { color: state.color }]}>{t(state.text)}</Text>}
          {status === "done" && length !== undefined && (
            <Text style={[styles.detail, isSelected && styles.selectedDetail]}>{formatTime(length)}</Text>
          )}
        </View>
      </Touchable>
    </View>
  );
}

const useStyles = designStyles({
  place: { paddingBottom: 16 },
  row: { ...inRow, height: 90, gap: 16, paddingLeft: 12, paddingRight: 20 },
  background: { ...StyleSheet.absoluteFill, borderRadius: 12, overflow: "hidden", backgroundColor: colors.surface },
  selected: { backgroundColor: colors.control },
  bar: { width: 2, height: 90 },
  still: {
    ...centered,
    width: 117,
    height: 66,
    borderRadius: 8,
    overflow: "hidden",
    backgroundColor: colors.background,
  },
  picture: at(0, 0, 117, 66),
  about: { flex: 1, gap: 2 },
  title: { fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.text },
  detail: { fontSize: 16, lineHeight: 24, fontWeight: "500", fontVariant: ["tabular-nums"], color: colors.muted },
  selectedDetail: { color: colors.body },
});

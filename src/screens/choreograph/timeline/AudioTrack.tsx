import { Text, View } from "react-native";
import Svg, { Path } from "react-native-svg";

import { withoutQuery } from "@/content/storedFiles";
import { getAudioTrackDisplayLabel } from "@/content/works/storageNames";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

import type { MusicItem, TimelineSegment } from "../tracks/track";
import { Track, type TrackView } from "./Track";
import type { DrawnRange } from "./useTimelineView";
import { BAR_COUNT, buildWaveformPath, getWaveformForSegment } from "./waveform";

/** The track with the songs. Each one shows a waveform. */
export function AudioTrack(view: TrackView<MusicItem>) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Track
      {...view}
      nameOf={({ name }) => getAudioTrackDisplayLabel(name)}
      emptyText={t("choreograph.timeline.emptyAudioTrack")}
      segmentStyle={styles.segment}
    >
      {(song) => <Song {...song} drawn={view.drawn} />}
    </Track>
  );
}

function Song({ item, startTime, duration, drawn }: TimelineSegment<MusicItem> & { drawn: DrawnRange }) {
  const styles = useStyles();
  // When the user has zoomed in, a long song is too wide for any screen. So only a part of the song is drawn.
  const start = Math.max(0, drawn.from - startTime) / (duration || 1);
  const part = Math.min(1, (drawn.to - startTime) / (duration || 1)) - start;
  return (
    <>
      <View style={[styles.part, { left: `${start * 100}%`, width: `${part * 100}%` }]}>
        <Svg
          width="100%"
          height="100%"
          viewBox={`${start * BAR_COUNT} 0 ${Math.max(part * BAR_COUNT, 0.01)} ${HEIGHT}`}
          preserveAspectRatio="none"
        >
          <Path d={outlineOf(seedOf(item))} fill="#18E1D3" />
        </Svg>
      </View>
      <View style={styles.label}>
        <Text style={styles.name} numberOfLines={1}>
          {getAudioTrackDisplayLabel(item.name)}
        </Text>
      </View>
    </>
  );
}

const HEIGHT = 33;

/** The address of a stored file changes with each reply of the cloud, but the song's waveform must stay the same. */
const seedOf = ({ origin, uri, name }: MusicItem) =>
  origin && "work" in origin ? `${origin.work}/${origin.file}` : withoutQuery(uri.trim()) || name;
const outlineOf = (seed: string) => buildWaveformPath(getWaveformForSegment(seed), BAR_COUNT, HEIGHT, 2);

const useStyles = designStyles({
  segment: { height: HEIGHT, minWidth: 6 },
  part: { position: "absolute", top: 0, bottom: 0 },
  label: {
    marginLeft: 4,
    paddingHorizontal: 4,
    paddingVertical: 2,
    borderRadius: 4,
    backgroundColor: "rgba(0, 0, 0, 0.35)",
  },
  name: { maxWidth: 100, fontSize: 11, lineHeight: 15, color: colors.text },
});

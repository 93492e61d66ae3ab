import { LinearGradient } from "expo-linear-gradient";
import { Image, StyleSheet, Text, View } from "react-native";

import { defaultCoverOf } from "@/content/works/covers";
import { getActionVideoDisplayLabel } from "@/content/works/storageNames";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useProductLine } from "@/core/robotTypes";
import { LitImage } from "@/core/views/LitImage";
import { useTranslation } from "@/texts";

import type { ActionTrackItem } from "../tracks/track";
import { Track, type TrackView } from "./Track";

/** The track with the robot's actions. */
export function VideoTrack(view: TrackView<ActionTrackItem>) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Track
      {...view}
      nameOf={getActionVideoDisplayLabel}
      emptyText={t("choreograph.timeline.emptyVideoTrack")}
      segmentStyle={styles.segment}
    >
      {({ item }) => <Action item={item} />}
    </Track>
  );
}

function Action({ item }: { item: ActionTrackItem }) {
  const styles = useStyles();
  const line = useProductLine();
  const name = getActionVideoDisplayLabel(item);
  return (
    <>
      <View style={styles.picture}>
        <LitImage style={styles.picture} of={defaultCoverOf(line, name)} resizeMode="cover" />
        {!!item.thumbnailUri && (
          <Image style={[styles.picture, styles.own]} source={{ uri: item.thumbnailUri }} resizeMode="cover" />
        )}
        <LinearGradient
          style={styles.fade}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          colors={[`${colors.raised}00`, colors.raised]}
        />
      </View>
      <Text style={styles.name} numberOfLines={1}>
        {name}
      </Text>
      <View style={styles.edge} />
    </>
  );
}

const useStyles = designStyles({
  // An action of unknown length must be visible, because the robot performs it, too.
  segment: { height: 56, minWidth: 1, backgroundColor: colors.raised },
  picture: { width: 50, height: 56 },
  own: { position: "absolute" },
  fade: { position: "absolute", right: 0, top: 0, bottom: 0, width: 16 },
  name: { flex: 1, marginLeft: 4, marginRight: 2, fontSize: 11, lineHeight: 15, fontWeight: "500", color: colors.text },
  // A dark border separates neighbouring actions.
  edge: { ...StyleSheet.absoluteFill, borderWidth: 1, borderRadius: 4, borderColor: colors.well },
});

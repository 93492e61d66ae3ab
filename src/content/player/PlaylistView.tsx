import { StyleSheet, View, type ViewStyle } from "react-native";
import { useStore } from "zustand";

import { MediaView } from "@/platform/MediaView";
import type { Playlist } from "./createPlaylist";

/** The current picture of a playlist. Without a picture, the view is black. */
export function PlaylistView({ playlist: { players, view }, style }: { playlist: Playlist; style?: ViewStyle }) {
  const shown = useStore(view, (state) => state.shown);
  return (
    <View style={[style, styles.background]}>
      {players.map((media, i) => (
        <View key={i} style={[StyleSheet.absoluteFill, media !== shown && styles.hidden]}>
          <MediaView media={media} style={styles.video} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  background: { backgroundColor: "#000000", overflow: "hidden" },
  video: { width: "100%", height: "100%" },
  hidden: { opacity: 0 },
});

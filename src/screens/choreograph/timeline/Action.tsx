import { LinearGradient } from "expo-linear-gradient";
import { Image, Text, View } from "react-native";

import { coverOf } from "@/content/works/covers";
import { getActionVideoDisplayLabel } from "@/content/works/storageNames";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useProductLine } from "@/core/robotTypes";
import { LitImage } from "@/core/views/LitImage";

import type { ActionTrackItem } from "../tracks/track";

/** One of the robot's actions on their track. */
export function Action({ item }: { item: ActionTrackItem }) {
  const styles = useStyles();
  const line = useProductLine();
  const name = getActionVideoDisplayLabel(item);
  return (
    <View style={styles.action}>
      <View style={styles.picture}>
        <LitImage style={styles.picture} of={coverOf(line, name)} resizeMode="cover" />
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
    </View>
  );
}

const useStyles = designStyles({
  action: { width: "100%", height: 56, flexDirection: "row", alignItems: "center", backgroundColor: colors.raised },
  picture: { width: 50, height: 56 },
  own: { position: "absolute" },
  fade: { position: "absolute", right: 0, top: 0, bottom: 0, width: 16 },
  name: { flex: 1, marginLeft: 4, marginRight: 2, fontSize: 11, lineHeight: 15, fontWeight: "500", color: colors.text },
});

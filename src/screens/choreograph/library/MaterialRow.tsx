import { LinearGradient } from "expo-linear-gradient";
import Music from "lucide-react-native/icons/music";
import Plus from "lucide-react-native/icons/plus";
import Trash2 from "lucide-react-native/icons/trash-2";
import { useEffect } from "react";
import { ActivityIndicator, StyleSheet, Text, View } from "react-native";
import { GestureDetector } from "react-native-gesture-handler";

import { WorkThumbnail } from "@/content/browse/WorkThumbnail";
import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { IconButton } from "@/core/views/controls/IconButton";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import type { Material, MaterialDrag } from "../drag/useMaterialDrag";
import type { MusicItem } from "../tracks/track";

export type MaterialRowProps = {
  material: Material;
  /** The material that the app is adding to the tracks. Meanwhile, no other can be added. */
  beingAdded?: Material;
  drag: MaterialDrag;
  onPreview: (material: Material) => void;
  onAdd: (material: Material) => void;
  onDelete: (song: MusicItem) => void;
};

const shorten = (name: string) => (name.length > 18 ? `${name.slice(0, 18)}...` : name);

/** A press plays the material, and a long press drags it. */
export function MaterialRow({ material, beingAdded, drag, onPreview, onAdd, onDelete }: MaterialRowProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { held, gestureFor, letGo } = drag;
  useEffect(() => letGo, [letGo]);
  const { kind, item, work } = material;
  const isSong = kind === "music";
  const isBusy = beingAdded?.work.key === work.key;
  const adding = `${t("common.add")} ${work.name}`;
  const preview = drag.ifPressed(() => onPreview(material));
  return (
    <GestureDetector gesture={gestureFor(material)} touchAction="pan-y">
      <View style={[styles.row, isSong && styles.song, held?.material.item === item && styles.held]}>
        {isSong ? (
          <Icon of={Music} size={16} color={colors.muted} />
        ) : (
          <WorkThumbnail work={work} onPreview={preview} />
        )}
        <Touchable style={styles.about} aria-label={work.name} onPress={preview}>
          <Text style={styles.name} numberOfLines={1}>
            {isSong ? shorten(work.name) : work.name}
          </Text>
          {!!work.duration && <Text style={styles.duration}>{work.duration}</Text>}
        </Touchable>
        {isSong ? (
          <>
            <IconButton icon={Plus} size={24} label={adding} onPress={() => onAdd(material)} />
            <IconButton
              icon={Trash2}
              size={20}
              label={`${t("common.delete")} ${work.name}`}
              onPress={() => onDelete(item)}
            />
          </>
        ) : (
          <Touchable
            style={styles.add}
            aria-label={adding}
            aria-busy={isBusy}
            disabled={!!beingAdded}
            onPress={() => onAdd(material)}
          >
            <LinearGradient style={[StyleSheet.absoluteFill, styles.disc]} colors={[colors.control, colors.raised]} />
            {isBusy ? <ActivityIndicator size="small" color={colors.text} /> : <Icon of={Plus} size={28} />}
          </Touchable>
        )}
      </View>
    </GestureDetector>
  );
}

const useStyles = designStyles({
  row: {
    ...inRow,
    height: 98,
    gap: 16,
    paddingLeft: 16,
    paddingRight: 20,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: "#F5F5F50D",
    backgroundColor: colors.surface,
  },
  // The buttons of a song have their own margins.
  song: { paddingRight: 16 },
  held: { opacity: 0.4 },
  about: { ...inRow, flex: 1, height: 96, gap: 10, marginRight: -8 },
  name: { flexShrink: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  duration: { fontSize: 18, lineHeight: 28, fontVariant: ["tabular-nums"], color: colors.muted },
  add: { ...centered, square: 55 },
  disc: { borderRadius: 27.5 },
});

import Music from "lucide-react-native/icons/music";
import Plus from "lucide-react-native/icons/plus";
import Trash2 from "lucide-react-native/icons/trash-2";
import { FlatList, Text, View } from "react-native";

import { formatDuration } from "@/content/works/durations";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { FADE, FadedList } from "@/core/views/FadedList";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import type { MaterialDrag } from "../drag/useMaterialDrag";
import type { MusicItem } from "../tracks/track";
import { MaterialRow } from "./MaterialRow";

type MusicMaterialsProps = {
  songs: MusicItem[];
  drag: MaterialDrag;
  onImport: () => void;
  onPreview: (song: MusicItem) => void;
  onAdd: (song: MusicItem) => void;
  onDelete: (song: MusicItem) => void;
};

const shorten = (name: string) => (name.length > 18 ? `${name.slice(0, 18)}...` : name);

/** The user's music, and the way to more of it. */
export function MusicMaterials({ songs, drag, onImport, onPreview, onAdd, onDelete }: MusicMaterialsProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <FadedList style={styles.list} ground={colors.field}>
      <FlatList
        contentContainerStyle={styles.rows}
        showsVerticalScrollIndicator={false}
        scrollEnabled={!drag.held}
        data={songs}
        keyExtractor={({ id }) => id}
        ListHeaderComponent={
          <Touchable style={styles.import} onPress={onImport}>
            <View style={styles.importTitle}>
              <Icon of={Plus} size={24} />
              <Text style={styles.importLabel}>{t("choreograph.sidebar.import")}</Text>
            </View>
            <Text style={styles.hint}>{t("choreograph.sidebar.importFormats")}</Text>
            <Text style={styles.hint}>{t("choreograph.sidebar.importDuration")}</Text>
          </Touchable>
        }
        ListFooterComponent={
          songs.length > 0 ? <Text style={styles.hint}>{t("choreograph.sidebar.dragHint")}</Text> : null
        }
        renderItem={({ item }) => (
          <MaterialRow
            material={{ kind: "music", item }}
            name={shorten(item.name)}
            duration={formatDuration(item.duration)}
            mark={<Icon of={Music} size={16} color={colors.muted} />}
            drag={drag}
            onPress={drag.ifPressed(() => onPreview(item))}
          >
            <Touchable
              style={styles.button}
              aria-label={`${t("common.add")} ${item.name}`}
              hitSlop={12}
              onPress={() => onAdd(item)}
            >
              <Icon of={Plus} size={24} />
            </Touchable>
            <Touchable
              style={styles.button}
              aria-label={`${t("common.delete")} ${item.name}`}
              hitSlop={8}
              onPress={() => onDelete(item)}
            >
              <Icon of={Trash2} size={19} color={colors.muted} />
            </Touchable>
          </MaterialRow>
        )}
      />
    </FadedList>
  );
}

const useStyles = designStyles({
  list: { flex: 1, paddingHorizontal: 24 },
  rows: { gap: 16, paddingTop: 24, paddingBottom: FADE + 16 },
  import: {
    height: 120,
    alignItems: "center",
    justifyContent: "center",
    borderWidth: 1,
    borderStyle: "dashed",
    borderRadius: 12,
    borderColor: colors.muted,
  },
  importTitle: { flexDirection: "row", alignItems: "center", gap: 8, marginBottom: 6 },
  importLabel: { fontSize: 22, lineHeight: 32, fontWeight: "500", color: colors.text },
  hint: { fontSize: 14, lineHeight: 20, textAlign: "center", color: colors.muted },
  button: { square: 32, alignItems: "center", justifyContent: "center" },
});

import MapIcon from "lucide-react-native/icons/map";
import { Text, View } from "react-native";

import { RowPointer } from "@/content/browse/RowPointer";
import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { FadedRows } from "@/core/views/FadedRows";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

import { PlusButton } from "../PlusButton";

type MapListSidebarProps = {
  maps: string[];
  selectedMapId: string;
  onSelectMap: (name: string) => void;
  onCreateMap: () => void;
};

export function MapListSidebar({ maps, selectedMapId, onSelectMap, onCreateMap }: MapListSidebarProps) {
  const styles = useStyles();
  return (
    <View style={styles.sidebar}>
      <PlusButton style={styles.plus} onPress={onCreateMap} />
      <FadedRows
        style={styles.list}
        contentContainerStyle={styles.rows}
        data={maps}
        keyExtractor={(name, i) => `${i} ${name}`}
        renderItem={({ item: name }) => {
          const isSelected = name === selectedMapId;
          return (
            <Touchable
              style={[styles.row, isSelected && styles.selected]}
              aria-selected={isSelected}
              onPress={() => onSelectMap(name)}
            >
              {isSelected && <RowPointer />}
              <Icon of={MapIcon} size={24} color={isSelected ? colors.text : colors.muted} />
              <Text style={[styles.name, isSelected && styles.selectedName]} numberOfLines={1}>
                {name}
              </Text>
            </Touchable>
          );
        }}
      />
    </View>
  );
}

const useStyles = designStyles({
  // The sidebar is wider than its rows, since the pointer of the selected row extends beyond them.
  sidebar: { ...at(24, 96, 462, 704), gap: 12 },
  plus: { width: 450 },
  list: { flex: 1 },
  rows: { gap: 12 },
  row: {
    ...inRow,
    width: 450,
    height: 78,
    gap: 16,
    paddingHorizontal: 20,
    borderRadius: 12,
    backgroundColor: colors.surface,
  },
  selected: { backgroundColor: colors.control },
  name: { flex: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.muted },
  selectedName: { fontWeight: "600", color: colors.text },
});

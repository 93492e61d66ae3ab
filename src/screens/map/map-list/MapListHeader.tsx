import Trash2 from "lucide-react-native/icons/trash-2";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { Panel } from "../Panel";

type MapListHeaderProps = { mapName: string; onDelete: () => void };

export function MapListHeader({ mapName, onDelete }: MapListHeaderProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.header}>
      <Panel style={styles.name}>
        <Text style={styles.nameText} numberOfLines={1}>
          {mapName}
        </Text>
      </Panel>
      <Touchable aria-label={t("common.delete")} onPress={onDelete}>
        <Panel style={styles.bin}>
          <Icon of={Trash2} size={24} />
        </Panel>
      </Touchable>
    </View>
  );
}

const useStyles = designStyles({
  header: { ...at(498, 96, 758, 60), flexDirection: "row", gap: 12 },
  name: { flex: 1, height: 60, justifyContent: "center", paddingHorizontal: 20 },
  nameText: { fontSize: 22, lineHeight: 30, fontWeight: "600", color: colors.text },
  bin: { width: 60, height: 60, alignItems: "center", justifyContent: "center" },
});

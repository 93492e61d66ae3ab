import FolderOpen from "lucide-react-native/icons/folder-open";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { SearchBox } from "@/core/views/controls/SearchBox";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

type SongSearchProps = { value: string; onChange: (text: string) => void; onPickFromFileSystem: () => void };

export function SongSearch({ value, onChange, onPickFromFileSystem }: SongSearchProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.bar}>
      <SearchBox
        isSmall
        style={styles.search}
        tint={colors.body}
        placeholder={t("choreograph.importMusic.searchPlaceholder")}
        value={value}
        onChangeText={onChange}
      />
      <Touchable style={styles.files} hitSlop={12} onPress={onPickFromFileSystem}>
        <Icon of={FolderOpen} size={20} color={colors.warm} />
        <Text style={styles.label}>{t("choreograph.importMusic.fromFileManager")}</Text>
      </Touchable>
    </View>
  );
}

const useStyles = designStyles({
  bar: {
    height: 52,
    flexDirection: "row",
    alignItems: "center",
    marginTop: 12,
    marginHorizontal: 36,
    borderRadius: 12,
    backgroundColor: colors.raised,
  },
  search: { flex: 1, height: 52, borderWidth: 0, backgroundColor: "transparent" },
  files: {
    height: 28,
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    paddingHorizontal: 20,
    borderLeftWidth: 1,
    borderColor: colors.pressed,
  },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.warm },
});

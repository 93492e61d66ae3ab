import FolderOpen from "lucide-react-native/icons/folder-open";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { SearchBox } from "@/core/views/controls/SearchBox";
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
      <LinkButton
        style={styles.files}
        icon={FolderOpen}
        color={colors.warm}
        label={t("choreograph.importMusic.fromFileManager")}
        onPress={onPickFromFileSystem}
      />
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
  files: { paddingHorizontal: 20, borderLeftWidth: 1, borderColor: colors.pressed },
});

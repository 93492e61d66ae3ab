import FolderOpen from "lucide-react-native/icons/folder-open";
import Search from "lucide-react-native/icons/search";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { bareInput } from "@/core/views/controls/bareInput";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { Input } from "@/platform/Input";
import { useTranslation } from "@/texts";

type SongSearchProps = { value: string; onChange: (text: string) => void; onPickFromFileSystem: () => void };

export function SongSearch({ value, onChange, onPickFromFileSystem }: SongSearchProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const hint = t("choreograph.importMusic.searchPlaceholder");
  return (
    <View style={styles.bar}>
      <Icon of={Search} size={20} color={colors.body} />
      <Input
        style={styles.input}
        aria-label={hint}
        placeholder={hint}
        placeholderTextColor={colors.body}
        selectionColor={colors.go}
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
    gap: 10,
    marginTop: 12,
    marginHorizontal: 36,
    paddingLeft: 20,
    borderRadius: 12,
    backgroundColor: colors.raised,
  },
  input: { ...bareInput, fontSize: 16 },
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

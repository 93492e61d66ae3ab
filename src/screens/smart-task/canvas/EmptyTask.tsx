import Plus from "lucide-react-native/icons/plus";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { dashed, designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { Line } from "./lines";

/** The canvas of a new task: the user chooses its trigger first. */
export function EmptyTask({ isSelected, onTrigger }: { isSelected: boolean; onTrigger: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <>
      <Touchable style={[styles.place, isSelected && styles.chosen]} onPress={onTrigger}>
        <Icon of={Plus} size={24} />
        <Text style={styles.title}>{t("smartTask.canvas.whenHappens")}</Text>
      </Touchable>
      <Line length={60} />
      <View style={[styles.place, styles.later]}>
        <View style={styles.then}>
          <Icon of={Plus} size={24} color={colors.muted} />
          <Text style={[styles.title, styles.dimmed]}>{t("smartTask.canvas.thenExecute")}</Text>
        </View>
        <View style={styles.tag}>
          <Text style={styles.tagText}>{t("smartTask.canvas.operation")}</Text>
        </View>
      </View>
    </>
  );
}

const useStyles = designStyles({
  place: {
    ...inRow,
    ...dashed,
    width: 480,
    height: 98,
    justifyContent: "center",
    gap: 12,
    borderColor: colors.muted,
    backgroundColor: `${colors.well}99`,
  },
  chosen: { borderColor: colors.text, backgroundColor: `${colors.control}B3` },
  later: { flexDirection: "column", gap: 10, borderColor: colors.line },
  then: { ...inRow, gap: 12 },
  title: { fontSize: 22, lineHeight: 30, fontWeight: "500", color: colors.text },
  dimmed: { color: colors.muted },
  tag: { paddingHorizontal: 12, paddingVertical: 2, borderRadius: 6, backgroundColor: colors.raised },
  tagText: { fontSize: 14, lineHeight: 20, color: colors.body },
});

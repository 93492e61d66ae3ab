import { ScrollView, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { Screen } from "@/core/views/Screen";
import { useTranslation } from "@/texts";

type NotificationItem = { id: string; title: string; message: string; timestamp: string };

/** Sample data: nothing sends notifications yet. */
const items: NotificationItem[] = [
  { id: "1", title: "Notification 1", message: "This is the first notification", timestamp: "2021-01-01 12:00:00" },
  { id: "2", title: "Notification 2", message: "This is the second notification", timestamp: "2021-01-02 12:00:00" },
  { id: "3", title: "Notification 3", message: "This is the third notification", timestamp: "2021-01-03 12:00:00" },
];

export function ListScreen() {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Screen isInset title={t("common.back")}>
      <ScrollView style={styles.list} contentContainerStyle={styles.rows} showsVerticalScrollIndicator={false}>
        {items.map(({ id, title, message, timestamp }) => (
          <View key={id} style={styles.row}>
            <View style={styles.slot}>
              <View style={styles.dot} />
            </View>
            <View style={styles.words}>
              <Text style={styles.title}>{title}</Text>
              <Text style={styles.message}>{message}</Text>
            </View>
            <Text style={styles.time}>{timestamp}</Text>
          </View>
        ))}
      </ScrollView>
    </Screen>
  );
}

const useStyles = designStyles({
  list: { position: "absolute", left: 24, right: 24, top: 96, bottom: 0 },
  rows: { gap: 16, paddingBottom: 24 },
  row: { ...inRow, height: 96, gap: 16, paddingHorizontal: 16, borderRadius: 12, backgroundColor: colors.well },
  slot: { square: 64, borderRadius: 12, backgroundColor: colors.control },
  dot: { position: "absolute", left: -6, top: -6, square: 12, borderRadius: 6, backgroundColor: colors.stop },
  words: { flex: 1 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  message: { fontSize: 20, lineHeight: 28, color: colors.muted },
  time: { fontSize: 16, lineHeight: 24, color: colors.muted },
});

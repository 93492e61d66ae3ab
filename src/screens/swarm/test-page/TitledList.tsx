import type { ReactNode } from "react";
import { ScrollView, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";

type TitledListProps = { title: string; button?: ReactNode; rows: ReactNode[]; emptyText: string };

export function TitledList({ title, button, rows, emptyText }: TitledListProps) {
  const styles = useStyles();
  return (
    <>
      <View style={styles.heading}>
        <Text style={styles.title}>{title}</Text>
        {button}
      </View>
      <ScrollView style={styles.list} contentContainerStyle={styles.rows}>
        {rows.length > 0 ? rows : <Text style={styles.empty}>{emptyText}</Text>}
      </ScrollView>
    </>
  );
}

const useStyles = designStyles({
  heading: { ...inRow, height: 48, justifyContent: "space-between" },
  title: { fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.text },
  list: { flex: 1, borderRadius: 12, backgroundColor: colors.well },
  rows: { gap: 4, padding: 12 },
  empty: { padding: 12, fontSize: 18, lineHeight: 26, color: colors.muted },
});

import type { ReactNode } from "react";
import { ScrollView } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { FADE, FadedList } from "@/core/views/FadedList";
import { Screen } from "@/core/views/Screen";

/** A titled page of rows. */
export function RowScreen({ title, rows, children }: { title: string; rows: ReactNode; children?: ReactNode }) {
  const styles = useStyles();
  return (
    <Screen title={title}>
      <FadedList style={styles.list} ground={colors.screenFoot}>
        <ScrollView contentContainerStyle={styles.rows}>{rows}</ScrollView>
      </FadedList>
      {children}
    </Screen>
  );
}

const useStyles = designStyles({
  list: { position: "absolute", left: 24, right: 24, top: 96, bottom: 108 },
  rows: { gap: 16, paddingBottom: FADE },
});

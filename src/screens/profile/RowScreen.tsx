import type { ReactNode } from "react";
import { ScrollView } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { FADE_HEIGHT, FadedList } from "@/core/views/FadedList";
import { Screen } from "@/core/views/Screen";

type RowScreenProps = {
  title: string;
  children: ReactNode;
  /** A button at the bottom of the page, for an action such as logging out. */
  button?: { label: string; onPress: () => void; isDimmed?: boolean };
};

/** A page with a title and a list of rows. */
export function RowScreen({ title, children, button }: RowScreenProps) {
  const styles = useStyles();
  return (
    <Screen title={title}>
      <FadedList style={styles.list} background={colors.screenFoot}>
        <ScrollView contentContainerStyle={styles.rows}>{children}</ScrollView>
      </FadedList>
      {button && (
        <QuietButton
          style={[styles.button, button.isDimmed && styles.dimmed]}
          label={button.label}
          color={colors.stopText}
          hitSlop={12}
          onPress={button.onPress}
        />
      )}
    </Screen>
  );
}

const useStyles = designStyles({
  list: { position: "absolute", left: 24, right: 24, top: 96, bottom: 108 },
  rows: { gap: 16, paddingBottom: FADE_HEIGHT },
  button: { position: "absolute", left: 24, right: 24, bottom: 24 },
  dimmed: { opacity: 0.5 },
});

import type { ComponentProps } from "react";
import { View } from "react-native";

import { at, designStyles } from "@/core/design/designStyles";
import { EmptyState } from "@/core/views/waiting/EmptyState";

import { PlusButton } from "./PlusButton";

/** Shown instead of an empty list, with a button in the middle that adds the first entry. */
export function EmptyList(button: ComponentProps<typeof PlusButton>) {
  const styles = useStyles();
  return (
    <View style={styles.middle}>
      <PlusButton {...button} />
      <EmptyState style={styles.nothing} />
    </View>
  );
}

const useStyles = designStyles({
  middle: { ...at(340, 300, 600, 296), gap: 24 },
  nothing: { backgroundColor: "transparent" },
});

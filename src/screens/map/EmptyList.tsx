import type { ComponentProps } from "react";
import { View } from "react-native";

import { at, designStyles } from "@/core/design/designStyles";
import { EmptyState } from "@/core/views/waiting/EmptyState";

import { PlusButton } from "./PlusButton";

/** Nothing is there yet, and in the middle the button that adds the first one. */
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
  middle: { ...at(340, 200, 600, 400), gap: 24 },
  nothing: { backgroundColor: "transparent" },
});

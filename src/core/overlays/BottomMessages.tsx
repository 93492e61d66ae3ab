import { type ReactNode, use, useId, useLayoutEffect } from "react";
import { Text, View } from "react-native";
import Animated, { FadeIn, FadeOut } from "react-native-reanimated";

import { colors } from "@/core/design/colors";
import { designStyles, bordered } from "@/core/design/designStyles";

import { InFrontContext } from "./covered";
import { useBottomMessages } from "./showTip";
import { PressGuard } from "./PressGuard";

/**
 * Shows tips and prompts near the lower edge of the window. Tips are drawn over all dialogs, and let touches through.
 * Prompts disappear while a dialog is open.
 */
export function BottomMessages({ isCovered }: { isCovered: boolean }) {
  const styles = useStyles();
  const { tips, prompts } = useBottomMessages();
  return (
    <View style={[styles.place, isCovered && styles.below]} pointerEvents="box-none">
      {tips.map(({ id, title }) => (
        <Animated.View
          key={id}
          style={[styles.tip, isCovered && styles.slim]}
          pointerEvents="none"
          role="status"
          entering={FadeIn.duration(200)}
          exiting={FadeOut.duration(200)}
        >
          <Text style={styles.title} numberOfLines={4}>
            {title}
          </Text>
        </Animated.View>
      ))}
      {!isCovered &&
        Object.entries(prompts).map(([id, prompt]) => (
          <PressGuard key={id}>
            <View style={styles.prompt}>{prompt}</View>
          </PressGuard>
        ))}
    </View>
  );
}

/**
 * While its screen is in front, this component shows its children near the lower edge of the window. React contexts are
 * not available inside.
 */
export function BottomPrompt({ children }: { children: ReactNode }) {
  const id = useId();
  const isInFront = use(InFrontContext);
  useLayoutEffect(() => {
    if (isInFront) useBottomMessages.setState(({ prompts }) => ({ prompts: { ...prompts, [id]: children } }));
  }, [id, isInFront, children]);
  useLayoutEffect(() => {
    if (!isInFront) return;
    return () => useBottomMessages.setState(({ prompts: { [id]: _gone, ...prompts } }) => ({ prompts }));
  }, [id, isInFront]);
  return null;
}

const useStyles = designStyles({
  place: { position: "absolute", left: 0, right: 0, bottom: 124, alignItems: "center", gap: 12 },
  // While a dialog is open, its buttons are where tips usually are. So the tips move down. They also get narrower, to
  // leave room for the stop slider at the lower right.
  below: { bottom: 16 },
  slim: { maxWidth: 460 },
  tip: {
    ...bordered,
    minWidth: 300,
    maxWidth: 900,
    paddingVertical: 14,
    paddingHorizontal: 24,
    borderRadius: 12,
    backgroundColor: "#1A1D24CC",
  },
  title: { fontSize: 20, lineHeight: 28, textAlign: "center", color: colors.text },
  prompt: {
    minWidth: 670,
    maxWidth: 1100,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.pressed,
    backgroundColor: "#1A1D24F2",
  },
});

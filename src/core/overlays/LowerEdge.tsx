import { type ReactNode, use, useId, useLayoutEffect } from "react";
import { Text, View } from "react-native";
import Animated, { FadeIn, FadeOut } from "react-native-reanimated";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

import { Appearing } from "./Appearing";
import { InFrontContext } from "./covered";
import { useLowerEdge } from "./lowerEdgeStore";

/**
 * What a screen has to say above its lower row of buttons: tips, which nothing covers and no finger feels, and below
 * them prompts, which make way for whatever is open.
 */
export function LowerEdge({ isCovered }: { isCovered: boolean }) {
  const styles = useStyles();
  const { tips, prompts } = useLowerEdge();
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
          <Appearing key={id}>
            <View style={styles.prompt}>{prompt}</View>
          </Appearing>
        ))}
    </View>
  );
}

/** Stays above the lower edge for as long as it is drawn and its screen is in front. React contexts do not reach inside. */
export function LowerEdgePrompt({ children }: { children: ReactNode }) {
  const id = useId();
  const isInFront = use(InFrontContext);
  useLayoutEffect(() => {
    if (isInFront) useLowerEdge.setState(({ prompts }) => ({ prompts: { ...prompts, [id]: children } }));
  }, [id, isInFront, children]);
  useLayoutEffect(() => {
    if (!isInFront) return;
    return () => useLowerEdge.setState(({ prompts: { [id]: _gone, ...prompts } }) => ({ prompts }));
  }, [id, isInFront]);
  return null;
}

const useStyles = designStyles({
  place: { position: "absolute", left: 0, right: 0, bottom: 124, alignItems: "center", gap: 12 },
  // Dialogs have their buttons where tips usually stand, and what stops the robot lies at the lower right.
  below: { bottom: 16 },
  slim: { maxWidth: 460 },
  tip: {
    minWidth: 300,
    maxWidth: 900,
    paddingVertical: 14,
    paddingHorizontal: 24,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.edge,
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

import Focus from "lucide-react-native/icons/focus";
import { LinearGradient } from "expo-linear-gradient";
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { StyleSheet, View } from "react-native";
import { GestureDetector } from "react-native-gesture-handler";
import Animated from "react-native-reanimated";

import { colors, gradients } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

import type { WorkflowData } from "../model/workflow";
import { Fan, Line } from "./lines";
import { TriggerLabel } from "./TriggerLabel";
import { useCanvasView } from "./useCanvasView";
import { WorkflowNode } from "./WorkflowNode";

type WorkflowCanvasProps = {
  workflow: WorkflowData;
  /** The action that the robot is at: it comes to the middle. */
  activeActionId?: string;
  /** Lies below the cards and stands still. */
  ground?: ReactNode;
};

/** A smart task from its trigger down: to be moved and zoomed with the fingers. */
export function WorkflowCanvas({ workflow: { trigger, branches }, activeActionId, ground }: WorkflowCanvasProps) {
  const styles = useStyles();
  const canvas = useRef<View>(null);
  const [cards] = useState(() => new Map<string, View>());
  const view = useCanvasView(branches.length);

  const showActive = useEffectEvent(() => {
    const card = activeActionId && cards.get(activeActionId);
    if (card) view.show(card, canvas);
  });
  useEffect(() => {
    const timer = setTimeout(() => showActive(), 100);
    return () => clearTimeout(timer);
  }, [activeActionId]);

  return (
    <GestureDetector gesture={view.gesture}>
      <View ref={canvas} style={styles.canvas} collapsable={false} onLayout={view.measureViewport}>
        {ground}
        <Animated.View style={[styles.content, view.style]} onLayout={view.measureContent}>
          {trigger && (
            <>
              <TriggerLabel />
              <View style={styles.trigger}>
                <WorkflowNode {...trigger} />
              </View>
              {branches.length > 0 && <Fan count={branches.length} />}
              <View style={styles.branches}>
                {branches.map(({ id, label, triggerDetails, actions }) => (
                  <View key={id} style={styles.branch}>
                    <WorkflowNode type="trigger" title={label} details={triggerDetails} />
                    {actions.map((action) => (
                      <View key={action.id} style={styles.action}>
                        <Line />
                        <View
                          ref={(card) => {
                            if (!card) return;
                            cards.set(action.id, card);
                            return () => void cards.delete(action.id);
                          }}
                          style={styles.card}
                          collapsable={false}
                        >
                          <WorkflowNode {...action} isActive={action.id === activeActionId} />
                        </View>
                      </View>
                    ))}
                  </View>
                ))}
              </View>
            </>
          )}
        </Animated.View>
        <Touchable style={styles.reset} onPress={view.reset}>
          <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.pill} />
          <Icon of={Focus} size={24} />
        </Touchable>
      </View>
    </GestureDetector>
  );
}

const useStyles = designStyles({
  canvas: { flex: 1, overflow: "hidden" },
  content: { position: "absolute", left: 0, top: 0, alignItems: "center", paddingTop: 24, paddingBottom: 60 },
  trigger: { width: 480 },
  branches: { flexDirection: "row", alignItems: "flex-start", gap: 56 },
  branch: { width: 380, alignItems: "center" },
  action: { alignSelf: "stretch", alignItems: "center" },
  card: { alignSelf: "stretch" },
  reset: {
    position: "absolute",
    left: 16,
    top: 16,
    square: 44,
    alignItems: "center",
    justifyContent: "center",
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.control,
    overflow: "hidden",
  },
});

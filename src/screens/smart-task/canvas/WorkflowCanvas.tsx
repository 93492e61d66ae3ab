import { LinearGradient } from "expo-linear-gradient";
import Focus from "lucide-react-native/icons/focus";
import Info from "lucide-react-native/icons/info";
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { GestureDetector } from "react-native-gesture-handler";
import Animated from "react-native-reanimated";

import { colors, gradients } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import type { WorkflowData } from "../model/workflow";
import { AddButton } from "./AddButton";
import { BranchColumn, type CanvasEditing } from "./BranchColumn";
import { EmptyTask } from "./EmptyTask";
import { BranchLines, COLUMN_GAP } from "./lines";
import { TriggerLabel } from "./TriggerLabel";
import { useCanvasView } from "./useCanvasView";
import { WorkflowNode } from "./WorkflowNode";

type WorkflowCanvasProps = {
  workflow: WorkflowData;
  /** The action that the robot is performing. The canvas moves its card to the middle. */
  activeActionId?: string;
  /** A background that does not move with the cards. */
  background?: ReactNode;
  /** If missing, the task is read-only. */
  edit?: CanvasEditing;
  /** The id of a trigger, a branch or an action. "" selects the place of a missing trigger. */
  selectedId?: string;
};

/** Draws a smart task from the trigger downwards. The user can pan and zoom it. */
export function WorkflowCanvas({
  workflow: { trigger, branches },
  activeActionId,
  background,
  edit,
  selectedId,
}: WorkflowCanvasProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const canvas = useRef<View>(null);
  const [cards] = useState(() => new Map<string, View>());
  const view = useCanvasView(branches.length);

  const showActive = useEffectEvent(() => {
    const card = activeActionId && cards.get(activeActionId);
    if (card) view.show(card, canvas);
  });
  const { width, height } = useWindowDimensions();
  useEffect(() => {
    // The cards need a moment to reach their new positions.
    const timer = setTimeout(() => showActive(), 100);
    return () => clearTimeout(timer);
  }, [activeActionId, width, height]);

  return (
    <GestureDetector gesture={view.gesture}>
      <View ref={canvas} style={styles.canvas} collapsable={false} onLayout={view.measureViewport}>
        {background}
        <Animated.View style={[styles.content, view.style]} onLayout={view.measureContent}>
          {(trigger || edit) && <TriggerLabel />}
          {!trigger && edit && <EmptyTask isSelected={selectedId === ""} onTrigger={edit.editTrigger} />}
          {trigger && (
            <View style={styles.trigger}>
              <WorkflowNode {...trigger} isSelected={trigger.id === selectedId} onPress={edit?.editTrigger} />
            </View>
          )}
          {trigger && branches.length === 0 && edit && (
            <View style={styles.firstBranch}>
              <AddButton label={t("smartTask.canvas.addBranch")} onPress={edit.addBranch} />
            </View>
          )}
          {trigger && branches.length > 0 && (
            <View style={edit && styles.balanced}>
              <BranchLines count={branches.length} />
              <View style={styles.branches}>
                {branches.map((branch) => (
                  <BranchColumn
                    key={branch.id}
                    branch={branch}
                    activeId={activeActionId}
                    selectedId={selectedId}
                    cards={cards}
                    edit={edit}
                  />
                ))}
                {edit && (
                  <View style={styles.controls}>
                    <AddButton label={t("smartTask.canvas.branch")} onPress={edit.addBranch} />
                    <Touchable
                      aria-label={t("smartTask.dialogs.branchInfoTitle")}
                      hitSlop={8}
                      onPress={edit.showBranchInfo}
                    >
                      <Icon of={Info} size={32} color={colors.muted} />
                    </Touchable>
                  </View>
                )}
              </View>
            </View>
          )}
        </Animated.View>
        <Touchable style={styles.reset} aria-label={t("smartTask.canvas.center")} onPress={view.reset}>
          <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.pill} />
          <Icon of={Focus} size={24} />
        </Touchable>
      </View>
    </GestureDetector>
  );
}

/** The width is that of the Chinese labels. Longer labels overflow. */
const CONTROLS = { marginLeft: -24, width: 136 };

const useStyles = designStyles({
  // `alignItems` keeps the content centred when its width changes.
  canvas: { flex: 1, alignItems: "center", overflow: "hidden" },
  content: { position: "absolute", top: 0, alignItems: "center", paddingTop: 24, paddingBottom: 60 },
  trigger: { width: 480 },
  firstBranch: { marginTop: 32 },
  // The controls are on the right of the branches. With the same space on the left, the branches stay centred below the
  // trigger.
  balanced: { paddingLeft: COLUMN_GAP + CONTROLS.marginLeft + CONTROLS.width },
  branches: { flexDirection: "row", alignItems: "flex-start", gap: COLUMN_GAP },
  controls: { ...inRow, ...CONTROLS, height: 40, gap: 16, marginTop: 28 },
  reset: {
    ...centered,
    position: "absolute",
    left: 16,
    top: 16,
    square: 44,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.control,
    overflow: "hidden",
  },
});

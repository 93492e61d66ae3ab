import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";

import type { ActionCard, Branch } from "../model/workflow";
import { AddButton } from "./AddButton";
import { COLUMN_WIDTH, DashedLine, Line } from "./lines";
import { WorkflowNode } from "./WorkflowNode";

/** What the buttons and cards of the canvas do while the task is edited. */
export type CanvasEditing = {
  editTrigger(): void;
  editBranch(branchId: string): void;
  editAction(branchId: string, action: ActionCard): void;
  /** Adds an action before the card at `index`, or at the end of the branch. */
  addAction(branchId: string, index: number): void;
  addBranch(): void;
  showBranchInfo(): void;
};

type BranchColumnProps = {
  branch: Branch;
  activeId?: string;
  selectedId?: string;
  /** The mounted cards, by the ids of their actions. */
  cards: Map<string, View>;
  edit?: CanvasEditing;
};

export function BranchColumn({ branch, activeId, selectedId, cards, edit }: BranchColumnProps) {
  const styles = useStyles();
  const { id, label, triggerDetails, actions } = branch;
  return (
    <View style={styles.branch}>
      <WorkflowNode
        type="trigger"
        title={label}
        details={triggerDetails}
        isSelected={id === selectedId}
        onPress={edit && (() => edit.editBranch(id))}
      />
      {actions.map((action, i) => (
        <View key={action.id} style={styles.action}>
          {edit ? (
            <>
              <Line length={40} />
              <AddButton onPress={() => edit.addAction(id, i)} />
              <Line length={40} />
            </>
          ) : (
            <Line />
          )}
          <View
            ref={(card) => {
              if (!card) return;
              cards.set(action.id, card);
              return () => void cards.delete(action.id);
            }}
            style={styles.card}
            collapsable={false}
          >
            <WorkflowNode
              {...action}
              isActive={action.id === activeId}
              isSelected={action.id === selectedId}
              onPress={edit && (() => edit.editAction(id, action))}
            />
          </View>
        </View>
      ))}
      {edit && (
        <>
          <DashedLine />
          <AddButton isLarge onPress={() => edit.addAction(id, actions.length)} />
        </>
      )}
    </View>
  );
}

const useStyles = designStyles({
  branch: { width: COLUMN_WIDTH, alignItems: "center" },
  action: { alignSelf: "stretch", alignItems: "center" },
  card: { alignSelf: "stretch" },
});

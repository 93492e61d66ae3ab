import { LinearGradient } from "expo-linear-gradient";
import { useEffect, useEffectEvent } from "react";
import { FlatList, StyleSheet, Text, View } from "react-native";

import flowLight from "@/assets/console/flow-light.webp";
import flow from "@/assets/console/flow.webp";
import { LowBatteryDialog } from "@/content/run/LowBatteryDialog";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { FADE, FadedList } from "@/core/views/FadedList";
import { LitImage } from "@/core/views/LitImage";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { WorkflowCanvas } from "@/screens/smart-task/canvas/WorkflowCanvas";
import { useTranslation } from "@/texts";

import { TaskButtons } from "./TaskButtons";
import { TaskRow } from "./TaskRow";
import { useTaskContent } from "./useTaskContent";

type TaskContentProps = {
  /** The task to select first. */
  initialHref?: string;
  /** Told while a task that was started here runs: the console must not be left then. */
  onRunningChange: (isRunning: boolean) => void;
};

/** The robot's smart tasks: look at one, switch it on, and set it off by hand. */
export function TaskContent({ initialHref, onRunningChange }: TaskContentProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const content = useTaskContent(initialHref);
  const { tasks, selected, run, question } = content;
  const isRunning = !!run && !run.isPreparing;

  const tellRunning = useEffectEvent(onRunningChange);
  useEffect(() => tellRunning(isRunning), [isRunning]);
  useEffect(() => () => tellRunning(false), []);

  if (!content.isLoading && !tasks?.length) {
    const title = t(tasks ? "console.task.emptyTitle" : "console.task.fetchListFailed");
    const description = tasks && t("console.task.emptyDescription");
    return <EmptyState style={styles.clear} title={title} description={description} />;
  }
  return (
    <View style={styles.area}>
      <View style={styles.tasks}>
        <Text style={styles.heading}>{t("console.task.library")}</Text>
        {tasks?.length ? (
          <FadedList style={styles.list}>
            <FlatList
              contentContainerStyle={styles.rows}
              showsVerticalScrollIndicator={false}
              data={tasks}
              keyExtractor={({ name }, i) => name || String(i)}
              renderItem={({ item, index }) => (
                <TaskRow
                  task={item}
                  index={index + 1}
                  isSelected={item === selected}
                  onPress={() => content.select(item.name)}
                />
              )}
            />
          </FadedList>
        ) : (
          <LoadingState style={styles.list} />
        )}
      </View>
      <View style={styles.flow}>
        <View style={styles.frame}>
          {content.isLoadingFlow || !selected ? (
            <LoadingState style={styles.list} />
          ) : (
            <WorkflowCanvas
              key={selected.name}
              workflow={content.workflow}
              activeActionId={run?.name === selected.name ? run.node : undefined}
              ground={<LitImage style={styles.ground} of={{ picture: flow, light: flowLight }} />}
            />
          )}
          <LinearGradient style={styles.frameFade} colors={[`${colors.ground}00`, colors.ground]} />
          <View style={styles.edge} />
        </View>
        <TaskButtons
          isOn={!!selected?.active}
          isPreparing={!!run?.isPreparing}
          isRunning={isRunning && run.name === selected?.name}
          isSwitching={content.isSwitching}
          disabled={!selected}
          onTrigger={content.askToRun}
          onSwitch={content.toggle}
        />
      </View>
      <ConfirmDialog
        isOpen={question?.about === "blocked"}
        title={t("console.container.blockedSwitchTitle")}
        content={t("common.robotRunning")}
        width={410}
        height={250}
        showCancel={false}
        confirmText={t("console.gotIt")}
        onConfirm={content.closeQuestion}
      />
      <ConfirmDialog
        isOpen={question?.about === "run"}
        title={t("console.run.confirmTitle")}
        content={t("console.run.confirmContent")}
        confirmText={t("common.confirm")}
        confirmMoves
        onCancel={content.closeQuestion}
        onConfirm={content.start}
      />
      <LowBatteryDialog isOpen={question?.about === "battery"} onClose={content.closeQuestion} />
    </View>
  );
}

const useStyles = designStyles({
  clear: { backgroundColor: "transparent" },
  area: { flex: 1, flexDirection: "row", gap: 24, paddingHorizontal: 24 },
  tasks: { width: 470 },
  heading: { fontSize: 22, lineHeight: 30, fontWeight: "600", color: colors.text },
  // Wide enough for the pointer of the chosen row.
  list: { flex: 1, marginTop: 16, marginRight: -12 },
  rows: { gap: 16, paddingRight: 12, paddingBottom: FADE },
  flow: { width: 738 },
  frame: { height: 488, borderRadius: 16, overflow: "hidden", backgroundColor: colors.field },
  ground: { position: "absolute", left: 0, top: 0, width: 738, height: 488 },
  frameFade: { position: "absolute", left: 0, right: 0, bottom: 0, height: 48, pointerEvents: "none" },
  edge: {
    ...StyleSheet.absoluteFill,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: colors.control,
    pointerEvents: "none",
  },
});

import { LinearGradient } from "expo-linear-gradient";
import Pointer from "lucide-react-native/icons/pointer";
import Power from "lucide-react-native/icons/power";
import PowerOff from "lucide-react-native/icons/power-off";
import { StyleSheet, Text, View } from "react-native";

import flowLight from "@/assets/console/flow-light.webp";
import flow from "@/assets/console/flow.webp";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { MainButton } from "@/core/views/controls/MainButton";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { FadedRows } from "@/core/views/FadedRows";
import { LitImage } from "@/core/views/LitImage";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { WorkflowCanvas } from "@/screens/smart-task/canvas/WorkflowCanvas";
import { useTranslation } from "@/texts";

import { ButtonRow } from "./ButtonRow";
import { TaskRow } from "./TaskRow";
import { useTaskContent } from "./useTaskContent";

type TaskContentProps = {
  /** The name of the task that is selected when the tab opens. */
  href?: string;
};

/** The tab with the robot's smart tasks. The user can view, enable and start them. */
export function TaskContent({ href }: TaskContentProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const content = useTaskContent(href);
  const { tasks, selected, isRunning } = content;
  const Trigger = isRunning ? QuietButton : MainButton;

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
          <FadedRows
            style={styles.list}
            contentContainerStyle={styles.rows}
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
        ) : (
          <LoadingState style={styles.list} />
        )}
      </View>
      <View style={styles.flow}>
        <View style={styles.frame}>
          {content.isLoadingFlow ? (
            <LoadingState style={styles.list} />
          ) : selected ? (
            <WorkflowCanvas
              key={selected.name}
              workflow={content.workflow}
              activeActionId={content.activeActionId}
              background={<LitImage style={styles.background} of={{ picture: flow, light: flowLight }} />}
            />
          ) : (
            <Text style={styles.hint}>{t("console.task.selectHint")}</Text>
          )}
          <LinearGradient style={styles.frameFade} colors={[`${colors.background}00`, colors.background]} />
          <View style={styles.edge} />
        </View>
        <ButtonRow>
          {/* Only an enabled task can be started. */}
          {selected?.active && (
            <Trigger
              style={[styles.button, isRunning && styles.dimmed]}
              icon={Pointer}
              label={t(isRunning ? "console.task.running" : "console.task.trigger")}
              isBusy={isRunning || content.isPreparing}
              onPress={content.askToRun}
            />
          )}
          <QuietButton
            style={styles.button}
            icon={selected?.active ? PowerOff : Power}
            color={selected?.active ? colors.stopText : undefined}
            label={t(
              `console.task.${content.isSwitching ? "processing" : selected?.active ? "closeTask" : "openTask"}`,
            )}
            disabled={!selected || content.isSwitching || isRunning}
            onPress={content.toggle}
          />
        </ButtonRow>
      </View>
      {content.confirmDialog}
    </View>
  );
}

const useStyles = designStyles({
  clear: { backgroundColor: "transparent" },
  area: { flex: 1, flexDirection: "row", gap: 24, paddingHorizontal: 24 },
  tasks: { width: 470 },
  heading: { fontSize: 22, lineHeight: 30, fontWeight: "600", color: colors.text },
  // The negative margin leaves room for the `RowPointer` of the selected row.
  list: { flex: 1, marginTop: 16, marginRight: -12 },
  rows: { gap: 16, paddingRight: 12 },
  flow: { width: 738, gap: 32 },
  frame: { height: 488, borderRadius: 16, overflow: "hidden", backgroundColor: colors.field },
  background: { position: "absolute", left: 0, top: 0, width: 738, height: 488 },
  hint: { margin: "auto", fontSize: 18, lineHeight: 26, color: colors.muted },
  frameFade: { position: "absolute", left: 0, right: 0, bottom: 0, height: 48, pointerEvents: "none" },
  button: { flex: 1, height: 80, paddingHorizontal: 0, borderRadius: 40 },
  dimmed: { opacity: 0.5 },
  edge: {
    ...StyleSheet.absoluteFill,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: colors.control,
    pointerEvents: "none",
  },
});

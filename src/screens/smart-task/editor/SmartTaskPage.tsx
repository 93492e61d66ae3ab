import { useLocalSearchParams, useNavigation } from "expo-router";
import { useEffect, useEffectEvent, useState } from "react";
import { View } from "react-native";

import tableLight from "@/assets/smart-task/table-light.webp";
import table from "@/assets/smart-task/table.webp";
import { isBatteryLow } from "@/content/run/isBatteryLow";
import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { goBack } from "@/core/goBack";
import { toastApi } from "@/core/overlays/toastApi";
import { Pill } from "@/core/views/controls/Pill";
import { LitImage } from "@/core/views/LitImage";
import { Screen } from "@/core/views/Screen";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { onBack } from "@/platform/onBack";
import { leaveRobot } from "@/robot-controls/hand/takeRobot";
import { useTranslation } from "@/texts";

import { WorkflowCanvas } from "../canvas/WorkflowCanvas";
import { useWorkflowStore } from "../draft/useWorkflowStore";
import { exportTask, isOnItsWay } from "../robot/exportTask";
import { followTask, tryDraft, useCurrentRun } from "../robot/runTask";
import { ActionDrawer } from "./ActionDrawer";
import { EditorDialogs, type EditorQuestion } from "./EditorDialogs";
import { drawerOfAction, drawerOfBranch, drawerOfTrigger, type OpenDrawer, type Place, selectedBy } from "./openDrawer";
import { TriggerDrawer } from "./TriggerDrawer";
import { useMaterials } from "./useMaterials";
import { useOpenedTask } from "./useOpenedTask";
import { WorkflowHeader } from "./WorkflowHeader";

type Params = { href?: string; mode?: string; title?: string; running?: string };

/** Where a smart task is drawn, tried on the robot and handed over to it. */
export function SmartTaskPage() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { href, mode, title, running } = useLocalSearchParams<Params>();
  const navigation = useNavigation();
  const run = useCurrentRun();
  const isRunning = !!run;
  const isReadOnly = !!href && mode !== "edit";
  const draft = useWorkflowStore();
  const opened = useOpenedTask({ href, title, isReadOnly });
  const { workflow } = opened;

  const [drawer, setDrawer] = useState<OpenDrawer>();
  const [question, setQuestion] = useState<EditorQuestion>();
  const [deleted, setDeleted] = useState<Place>();
  const addMaterial = useMaterials();
  // Nothing may cover the stop, nor change what the robot goes through.
  if (isRunning && (drawer || question)) {
    setDrawer(undefined);
    setQuestion(undefined);
  }

  const followRunning = useEffectEvent(() => void (running === "1" && followTask(href)));
  useEffect(() => followRunning(), []);

  // Before the robot has begun, going back only calls that off.
  const stay = () => (run?.isPreparing ? leaveRobot() : toastApi.info(t("common.robotRunning")));
  const handleBack = useEffectEvent(stay);
  useEffect(() => (isRunning ? onBack(() => handleBack()) : undefined), [isRunning]);
  function leave() {
    // A task that could not be loaded, or was only looked at, has left the draft of another one as it was.
    if (!opened.hasFailed && !isReadOnly && !isOnItsWay(workflow)) draft.reset();
    goBack();
  }
  const askToLeave = () => (isReadOnly || isOnItsWay(workflow) ? leave() : setQuestion("exit"));

  if (opened.isLoading)
    return (
      <Screen>
        <LoadingState style={styles.loading} title={t("smartTask.loadingFlow")} color={colors.go} />
      </Screen>
    );
  return (
    <Screen>
      <WorkflowHeader
        name={workflow.name || href || ""}
        isReadOnly={isReadOnly}
        isRunning={isRunning}
        onBack={isRunning ? stay : askToLeave}
        onRename={() => setQuestion("rename")}
        onRun={() => setQuestion(isBatteryLow() ? "battery" : "run")}
        onExport={() => setQuestion("export")}
      />
      <View style={styles.area}>
        {isReadOnly && opened.hasFailed ? (
          <EmptyState title={t("smartTask.messages.loadFailed")}>
            <Pill style={styles.retry} label={t("common.retry")} onPress={opened.reload} />
          </EmptyState>
        ) : (
          <WorkflowCanvas
            workflow={workflow}
            activeActionId={run?.node}
            selectedId={selectedBy(drawer, workflow)}
            ground={<LitImage style={styles.ground} of={{ picture: table, light: tableLight }} />}
            onBranch={isReadOnly || isRunning ? undefined : (id) => setDrawer(drawerOfBranch(workflow, id))}
            edit={
              isReadOnly || isRunning
                ? undefined
                : {
                    editTrigger: () => setDrawer(drawerOfTrigger(workflow)),
                    editAction(branchId, actionId) {
                      const branch = workflow.branches.find(({ id }) => id === branchId);
                      const action = branch?.actions.find(({ id }) => id === actionId);
                      if (action) setDrawer(drawerOfAction(action, branchId));
                    },
                    addAction: (branchId, index) => setDrawer({ kind: "actions", place: { branchId, index } }),
                    addBranch: draft.addBranch,
                    showBranchInfo: () => setQuestion("branch"),
                  }
            }
          />
        )}
        {drawer &&
          ("place" in drawer ? (
            <ActionDrawer
              key={drawer.kind}
              drawer={drawer}
              show={setDrawer}
              askToDelete={(place) => {
                setDeleted(place);
                setQuestion("delete");
              }}
              addMaterial={async (work, place) => {
                // Another drawer may be open by then.
                if (await addMaterial(work, place)) setDrawer((open) => (open === drawer ? undefined : open));
              }}
            />
          ) : (
            <TriggerDrawer key={drawer.kind} drawer={drawer} show={setDrawer} />
          ))}
      </View>
      <EditorDialogs
        question={question}
        name={workflow.name}
        onClose={() => setQuestion(undefined)}
        onRename={draft.setName}
        onExport={(isActive) =>
          exportTask({
            isActive,
            replaced: opened.hasFailed ? undefined : href,
            isInFront: () => navigation.isFocused(),
          })
        }
        onExit={leave}
        onRun={tryDraft}
        onDelete={() => {
          if (!deleted?.actionId) return;
          draft.deleteAction(deleted.branchId, deleted.actionId);
          toastApi.success(t("smartTask.messages.nodeDeleted"));
        }}
      />
    </Screen>
  );
}

const useStyles = designStyles({
  loading: { flex: 1 },
  area: { flex: 1, overflow: "hidden" },
  ground: at(0, 0, 1280, 712),
  retry: { marginTop: 16 },
});

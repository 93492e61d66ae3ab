import { router, useLocalSearchParams, useNavigation } from "expo-router";
import { useEffect, useEffectEvent, useState } from "react";
import { View } from "react-native";

import tableLight from "@/assets/smart-task/table-light.webp";
import table from "@/assets/smart-task/table.webp";
import { mayRun } from "@/content/run/mayRun";
import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { goBack } from "@/core/goBack";
import { isPlainName } from "@/core/isPlainName";
import { linkTo } from "@/core/linkTo";
import { InputDialog } from "@/core/overlays/InputDialog";
import { toastApi } from "@/core/overlays/toastApi";
import { useConfirm } from "@/core/overlays/useConfirm";
import { LitImage } from "@/core/views/LitImage";
import { Screen } from "@/core/views/Screen";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useTranslation } from "@/texts";

import { WorkflowCanvas } from "../canvas/WorkflowCanvas";
import { useWorkflowStore } from "../draft/useWorkflowStore";
import type { Place } from "../model/workflow";
import { exportTask } from "../robot/exportTask";
import { followTask, leaveRun, tryDraft } from "../robot/runTask";
import { useCurrentRun } from "../robot/useTaskRun";
import { ActionDrawer } from "./ActionDrawer";
import { drawerOfAction, drawerOfBranch, type OpenDrawer, cardIdOf } from "./openDrawer";
import { confirmations } from "./confirmations";
import { TriggerDrawer } from "./TriggerDrawer";
import { useAddWork } from "./useAddWork";
import { useOpenedTask } from "./useOpenedTask";
import { WorkflowHeader } from "./WorkflowHeader";

type Params = { href?: string; mode?: string; title?: string; running?: string };

/** The editor for smart tasks: the user edits a task, tries it on the robot and exports it. */
export function SmartTaskPage() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { href, mode, title, running } = useLocalSearchParams<Params>();
  const navigation = useNavigation();
  const run = useCurrentRun();
  const isRunning = !!run;
  const draft = useWorkflowStore();
  const { workflow, canEdit, stage, reload } = useOpenedTask({ href, title, isReadOnly: !!href && mode !== "edit" });

  const [drawer, setDrawer] = useState<OpenDrawer>();
  const [isRenaming, setIsRenaming] = useState(false);
  const { confirm, confirmDialog } = useConfirm();
  const addMaterial = useAddWork();

  const followRunning = useEffectEvent(() => void (running === "1" && followTask(href)));
  useEffect(() => {
    followRunning();
    return leaveRun;
  }, []);

  function leave() {
    if (canEdit) draft.discard();
    goBack();
  }
  async function askToLeave() {
    if (!canEdit || (await confirm(confirmations.leave()))) leave();
  }
  async function askToRun() {
    if (await mayRun(confirm, confirmations.run())) tryDraft();
  }
  async function askToExport() {
    const isActive = await confirm(confirmations.export());
    if (isActive === undefined || !(await exportTask(isActive))) return;
    // The user may have left the editor during the export.
    if (!navigation.isFocused()) return;
    draft.discard();
    router.dismissTo(linkTo("/(creation)", { tab: "smart" }));
  }
  async function askToDelete(place: Place) {
    if (!(await confirm(confirmations.deletion()))) return;
    draft.deleteAction(place);
    toastApi.success(t("smartTask.messages.nodeDeleted"));
  }

  if (stage === "loading")
    return (
      <Screen>
        <LoadingState style={styles.loading} title={t("smartTask.loadingFlow")} color={colors.go} />
      </Screen>
    );
  return (
    <Screen>
      <WorkflowHeader
        name={workflow.name || href || ""}
        isReadOnly={!canEdit}
        isRunning={isRunning}
        onBack={isRunning ? leaveRun : askToLeave}
        onRename={() => setIsRenaming(true)}
        onRun={askToRun}
        onExport={askToExport}
      />
      <View style={styles.area}>
        {stage === "failed" ? (
          <EmptyState title={t("smartTask.messages.loadFailed")} onRetry={reload} />
        ) : (
          <WorkflowCanvas
            workflow={workflow}
            activeActionId={run?.node}
            selectedId={cardIdOf(drawer, workflow)}
            background={<LitImage style={styles.background} of={{ picture: table, light: tableLight }} />}
            edit={
              !canEdit || isRunning
                ? undefined
                : {
                    editTrigger: () => setDrawer({ kind: "trigger" }),
                    editBranch: (branchId) => setDrawer(drawerOfBranch(workflow, branchId)),
                    editAction: (branchId, action) => setDrawer(drawerOfAction(action, branchId)),
                    addAction: (branchId, index) => setDrawer({ kind: "actions", place: { branchId, index } }),
                    addBranch: draft.addBranch,
                    showBranchInfo: () => confirm(confirmations.aboutBranches()),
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
              askToDelete={askToDelete}
              addMaterial={async (work, place) => {
                // The user may have opened another drawer while the work was being copied.
                if (await addMaterial(work, place)) setDrawer((open) => (open === drawer ? undefined : open));
              }}
            />
          ) : (
            <TriggerDrawer key={drawer.kind} drawer={drawer} show={setDrawer} />
          ))}
      </View>
      <InputDialog
        isOpen={isRenaming}
        title={t("smartTask.nameDialog.title")}
        placeholder={t("smartTask.nameDialog.placeholder")}
        initialValue={workflow.name}
        validate={isPlainName}
        errorHint={t("smartTask.nameDialog.errorHint")}
        showClearButton
        submitText={t("common.save")}
        onClose={() => setIsRenaming(false)}
        onSubmit={(name) => {
          setIsRenaming(false);
          if (name) draft.setName(name);
        }}
      />
      {confirmDialog}
    </Screen>
  );
}

const useStyles = designStyles({
  loading: { flex: 1 },
  area: { flex: 1, overflow: "hidden" },
  background: at(0, 0, 1280, 712),
});

import { Image, View } from "react-native";

import room from "@/assets/imitate/room-light.webp";
import start from "@/assets/imitate/start.webp";
import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { LoadingModal } from "@/core/overlays/LoadingModal";
import { Screen } from "@/core/views/Screen";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useTranslation } from "@/texts";

import { ActionButtons } from "./actions/ActionButtons";
import { useMotionActions } from "./actions/useMotionActions";
import { VideoPreview } from "./preview/VideoPreview";
import { isUnderWay } from "./records/GenerateRecord";
import { GenerateRecordList } from "./records/GenerateRecordList";
import { useGenerateRecords } from "./records/useGenerateRecords";
import { NoticeModal } from "./upload/NoticeModal";
import { UploadRenameModal } from "./upload/UploadRenameModal";
import { useUploadNotice } from "./upload/useUploadNotice";
import { useVideoUpload } from "./upload/useVideoUpload";
import { VideoUploadArea } from "./upload/VideoUploadArea";

/** The screen on which the user uploads the video of a person, and gets a motion to watch, try and export. */
export function ImitatePage() {
  const styles = useStyles();
  const { t } = useTranslation();
  const tasks = useGenerateRecords();
  const { records, selected, isLoading } = tasks;
  const { pick, picked, drop, upload, isUploading } = useVideoUpload(tasks.robotType, tasks.load);
  const { notice, show, close } = useUploadNotice();
  const actions = useMotionActions(tasks);
  return (
    <Screen title={t("common.rooms.videoImitation")}>
      <Image style={styles.room} source={room} />
      <View style={styles.left}>
        <VideoUploadArea
          disabled={isUploading || records.some(isUnderWay)}
          onPickVideo={pick}
          onShowRequirements={show}
        />
        <GenerateRecordList
          records={records}
          selectedTaskId={selected?.task_id}
          loading={isLoading}
          hasFailed={tasks.hasFailed}
          onSelect={tasks.select}
          onRetry={tasks.retry}
        />
      </View>
      <View style={styles.right}>
        {isLoading || records.length === 0 ? (
          <View style={styles.frame}>
            {isLoading ? (
              <LoadingState style={styles.nothing} />
            ) : (
              <EmptyState
                style={styles.nothing}
                title={t("imitate.previewEmpty")}
                color={colors.body}
                icon={start}
                iconStyle={styles.start}
              />
            )}
          </View>
        ) : (
          <>
            <VideoPreview
              activeRecord={selected}
              canceling={tasks.isCancelling}
              onCancelGenerate={() => selected && tasks.cancel(selected)}
            />
            <ActionButtons record={selected} actions={actions} />
          </>
        )}
      </View>
      <NoticeModal isOpen={!!notice} showDontRemind={notice === "automatic"} onClose={close} />
      <UploadRenameModal isOpen={!!picked} initialName={picked?.name ?? ""} onClose={drop} onConfirm={upload} />
      <LoadingModal visible={isUploading} text={t("common.uploading")} showAnimation textColor={colors.text} />
      {actions.dialogs}
    </Screen>
  );
}

const useStyles = designStyles({
  room: at(0, 0, 1280, 800),
  left: { position: "absolute", left: 24, top: 78, bottom: 0, width: 395 },
  right: { position: "absolute", left: 443, top: 78, width: 813 },
  frame: { height: 603, borderWidth: 1, borderRadius: 12, borderColor: colors.line },
  nothing: { flex: 1, backgroundColor: "transparent" },
  start: { square: 48 },
});

import { useLocalSearchParams } from "expo-router";
import { useEffect, useState } from "react";
import { Image, View } from "react-native";
import { useStore } from "zustand";

import noVideo from "@/assets/choreograph/no-video.webp";
import { useOwner } from "@/content/ownerNow";
import { PlaylistView } from "@/content/player/PlaylistView";
import { mayRun } from "@/content/run/mayRun";
import { colors } from "@/core/design/colors";
import { at, centered, designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { useIsCovered } from "@/core/overlays/covered";
import { InputDialog } from "@/core/overlays/InputDialog";
import { toastApi } from "@/core/overlays/toastApi";
import { useConfirm } from "@/core/overlays/useConfirm";
import { useOnHidden } from "@/core/useOnHidden";
import { useOnLeave } from "@/core/useOnLeave";
import { Screen } from "@/core/views/Screen";
import { onAppLeft } from "@/platform/onAppLeft";
import { robotNow } from "@/robot-link";
import { useTranslation } from "@/texts";

import { ChoreographHeader } from "./ChoreographHeader";
import { createEditor } from "./createEditor";
import { DragLabel } from "./drag/DragLabel";
import { useMaterialDrag } from "./drag/useMaterialDrag";
import { ExportOverlay } from "./export/ExportOverlay";
import { isValidDanceName, MAX_NAME_LENGTH } from "./export/exportErrorOf";
import { useExport } from "./export/useExport";
import { LibraryToggle } from "./library/LibraryToggle";
import { MaterialLibrarySidebar } from "./library/MaterialLibrarySidebar";
import { useMaterials } from "./library/useMaterials";
import { deleteImportedMusic } from "./music/importedMusic";
import { importPickedAudioAssets } from "./music/importMusic";
import { ImportMusicModal } from "./music/ImportMusicModal";
import { useMusicImport } from "./music/useMusicImport";
import { PlaybackControls } from "./playback/PlaybackControls";
import { useReopenedWork } from "./reopen/useReopenedWork";
import { Timeline } from "./timeline/Timeline";
import { actionSegmentsOf, trackSeconds, type MusicItem } from "./tracks/track";
import { useAddMaterial } from "./tracks/useAddMaterial";
import { TrialFailureDialog } from "./trial/TrialFailureDialog";
import { notConnectedFailure, cancelTrial, showTrialFailure, tryChoreography, useTrial } from "./trial/tryChoreography";
import { useLeaveGuard } from "./useLeaveGuard";

/** The timeline's place while the library is open or folded away, in design pixels. */
const timelineAt = { open: { left: 563, width: 717 }, folded: { left: 48, width: 1232 }, top: 589 };

/** The editor in which users make a choreography of dances and music. */
export function ChoreographPage() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { scaledWidth, scaledHeight } = useDesignScale();
  const { danceName } = useLocalSearchParams<{ danceName?: string | string[] }>();
  const workName = [danceName].flat()[0]?.trim() ?? "";
  const [editor] = useState(() => createEditor(workName));
  const { tracks, playback } = editor;
  // This effect must come first. Clean-ups run in the order of the effects, and a later one may show a toast that has
  // to stay.
  useEffect(() => toastApi.close, []);
  useEffect(() => editor.release, [editor]);
  useReopenedWork(editor, workName);
  useOnHidden(playback.pause);
  useEffect(() => onAppLeft(playback.pause), [playback]);

  const { music, actions } = useStore(tracks.store);
  const hasVideo = trackSeconds(actionSegmentsOf(actions)) > 0;
  const isEmpty = music.length + actions.length === 0;

  const [isOpen, setIsOpen] = useState(true);
  const place = isOpen ? timelineAt.open : timelineAt.folded;
  const add = useAddMaterial(editor);
  const drag = useMaterialDrag({
    left: scaledWidth(place.left),
    top: scaledHeight(timelineAt.top),
    onDrop: (material) => void add(material),
  });
  const materials = useMaterials();

  const { confirm, confirmDialog } = useConfirm();
  const isCovered = useIsCovered();
  useEffect(() => {
    // An overlay closes the editor's toasts, since they are in the place where dialogs open.
    if (isCovered) toastApi.close();
  }, [isCovered]);
  const leave = useLeaveGuard(editor, confirm);
  const { userId } = useOwner();
  const importing = useMusicImport(userId, confirm);
  const exporting = useExport(editor, workName);
  const isTrying = useTrial((state) => state.isBusy);
  useOnLeave(cancelTrial);

  async function askToRun() {
    if (actions.length === 0) return toastApi.error(t("choreograph.trial.addActionMaterialFirst"));
    if (!robotNow().isConnected) return showTrialFailure(notConnectedFailure());
    const running = {
      title: t("choreograph.runConfirm.title"),
      content: t("choreograph.runConfirm.content"),
      confirmText: t("choreograph.runConfirm.confirm"),
      width: 380,
      height: 310,
    };
    if (await mayRun(confirm, running)) tryChoreography(tracks.store.getState());
  }
  async function deleteSong({ id }: MusicItem) {
    if (!(await confirm({ content: t("choreograph.sidebar.deleteAudioConfirm") }))) return;
    const uri = deleteImportedMusic(userId, id);
    if (uri) tracks.removeFile(uri);
  }
  return (
    <Screen>
      <ChoreographHeader
        onBackPress={leave}
        onRunOnDevice={askToRun}
        onSave={exporting.onSave}
        isSaving={exporting.progress !== undefined}
        exportDisabled={isEmpty}
        runDisabled={isEmpty || isTrying}
      />
      {isOpen && (
        <MaterialLibrarySidebar
          style={styles.library}
          materials={materials}
          songs={importing.songs}
          drag={drag}
          onImportMusic={importing.open}
          onOpenMaterialPreview={playback.pause}
          onAdd={add}
          onDeleteMusic={deleteSong}
        />
      )}
      <LibraryToggle
        style={isOpen ? styles.toggle : styles.toggleAlone}
        isOpen={isOpen}
        onPress={() => setIsOpen(!isOpen)}
      />
      <View style={[styles.video, !isOpen && styles.wideVideo]}>
        {hasVideo ? (
          <PlaylistView style={styles.picture} playlist={playback.videos} />
        ) : (
          <Image style={styles.noVideo} source={noVideo} />
        )}
        <View style={styles.videoEdge} />
      </View>
      <PlaybackControls style={isOpen ? styles.controls : styles.wideControls} editor={editor} />
      <View style={[styles.timeline, { left: scaledWidth(place.left) }]}>
        <Timeline
          editor={editor}
          width={place.width}
          target={drag.held?.isOver ? (drag.held.material.kind === "music" ? "music" : "actions") : undefined}
        />
      </View>
      {drag.held && <DragLabel {...drag.held} finger={drag.finger} />}

      <ImportMusicModal
        visible={importing.isOpen}
        onClose={importing.close}
        onConfirm={importPickedAudioAssets}
        onPickFromFileSystem={importing.pickFromFiles}
      />
      {confirmDialog}
      <TrialFailureDialog />
      <InputDialog
        isOpen={exporting.isNaming}
        title={t("common.exportWork")}
        fieldLabel={t("common.exportDialog.workNameLabel")}
        placeholder={t("choreograph.export.dialogPlaceholder")}
        tips={[t("choreograph.export.dialogTip")]}
        inputFontPx={24}
        counterFontPx={22}
        submitText={t("common.exportDialog.export")}
        maxLength={MAX_NAME_LENGTH}
        initialValue={exporting.name}
        validate={isValidDanceName}
        errorHint={t("choreograph.export.invalidName")}
        submitDisabled={exporting.isBusy}
        onClose={exporting.closeNaming}
        onSubmit={exporting.submit}
      />
      {exporting.confirmDialog}
      <ExportOverlay progress={exporting.progress} onStop={exporting.stop} />
    </Screen>
  );
}

const useStyles = designStyles({
  library: at(0, 88, 516, 720),
  toggle: at(515, 351, 32, 194),
  toggleAlone: at(0, 351, 32, 194),
  video: { ...centered, ...at(563, 84, 700, 393), borderRadius: 12, overflow: "hidden", backgroundColor: "#000000" },
  wideVideo: { left: 302 },
  picture: at(0, 0, 700, 393),
  noVideo: { square: 168 },
  videoEdge: {
    ...at(0, 0, 700, 393),
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.line,
    pointerEvents: "none",
  },
  controls: at(563, 519, 700, 56),
  wideControls: { ...at(48, 519, 1208, 56), paddingHorizontal: 16 },
  timeline: { position: "absolute", top: timelineAt.top },
});

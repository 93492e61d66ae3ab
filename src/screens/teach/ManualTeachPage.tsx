import { LinearGradient } from "expo-linear-gradient";
import { useState } from "react";
import { View } from "react-native";

import floorLight from "@/assets/teach/floor-light.webp";
import floor from "@/assets/teach/floor.webp";
import { ExportNameModal } from "@/content/export/ExportNameModal";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { LoadingModal } from "@/core/overlays/LoadingModal";
import { LitImage } from "@/core/views/LitImage";
import { Screen } from "@/core/views/Screen";
import { useIsCoveredByRun } from "@/robot-controls/run/runs";
import { cornerSize } from "@/robot-controls/stop/BareStopSlider";
import { EmergencyStopSlider } from "@/robot-controls/stop/EmergencyStopSlider";
import { useMoving } from "@/robot-link/linkEnd";
import { useTranslation } from "@/texts";

import { Hints } from "./Hints";
import { InitialView } from "./InitialView";
import { TeachingBadge } from "./TeachingBadge";
import { TeachingView } from "./timeline/TeachingView";
import { TopActionButtons } from "./TopActionButtons";
import { useTeaching } from "./useTeaching";

/** The screen on which the user moves the robot by hand, pose by pose, and makes a motion of the poses. */
export function ManualTeachPage() {
  const styles = useStyles();
  const { t } = useTranslation();
  const teaching = useTeaching();
  const isRunning = useIsCoveredByRun();
  const isMoving = useMoving(({ isMoving }) => isMoving);
  const [isNaming, setIsNaming] = useState(false);
  const { phase } = teaching;
  const isIdle = phase === "idle";
  const isFinished = phase === "finished";
  return (
    <Screen title={t("common.rooms.manualTeach")} onBack={teaching.leave}>
      <LinearGradient style={styles.panel} colors={["#14171F00", "#171922", "#0E1016"]} locations={[0, 0.12, 1]} />
      <LitImage style={styles.floor} of={{ picture: floor, light: floorLight }} />
      <Hints />
      {isIdle ? (
        <InitialView onStartTeaching={teaching.start} loading={teaching.isStarting} />
      ) : (
        <>
          <LinearGradient
            style={styles.divider}
            start={[0, 0]}
            end={[1, 0]}
            colors={["#F5F5F500", "#F5F5F53D", "#F5F5F500"]}
          />
          <TeachingView onFinish={teaching.finish} isEnding={teaching.isEnding} isFinished={isFinished} />
        </>
      )}
      <View style={styles.top}>
        {!isIdle && !isFinished && teaching.isInTeachingMode && <TeachingBadge />}
        {!isIdle && (
          <TopActionButtons
            disabled={!isFinished}
            running={isRunning}
            onRunPress={teaching.tryOnRobot}
            onExportPress={() => setIsNaming(true)}
          />
        )}
        {/* The robot balances while it is taught, and moves by itself when it enters or leaves that mode. */}
        {(!isIdle || isMoving) && <EmergencyStopSlider size={cornerSize} />}
      </View>
      {teaching.confirmDialog}
      {teaching.postureModal}
      <ExportNameModal
        isOpen={isNaming}
        kind="teaching"
        tips={[t("common.exportDialog.exportDefaultTip"), t("manualTeach.exportTips.autoExit")]}
        onClose={() => setIsNaming(false)}
        onSubmit={teaching.store}
      />
      <LoadingModal
        visible={teaching.isExporting || teaching.isLeaving}
        text={teaching.isExporting ? t("common.exporting") : undefined}
      />
    </Screen>
  );
}

const useStyles = designStyles({
  panel: at(0, 330, 1280, 470),
  floor: at(0, 345, 1281, 455),
  divider: at(0, 346, 1280, 1),
  top: { ...inRow, position: "absolute", right: 24, top: 24, height: 48, gap: 16 },
});

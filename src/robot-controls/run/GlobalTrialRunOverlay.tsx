import { useState } from "react";
import { Image, StyleSheet, Text, View } from "react-native";

import performingPemko from "@/assets/robot-controls/performing-pemko.webp";
import performingZefra from "@/assets/robot-controls/performing-zefra.webp";
import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { levels } from "@/core/overlays/levels";
import { Overlay } from "@/core/overlays/Overlay";
import { useProductLine } from "@/core/robotTypes";
import { BusyDots } from "@/core/views/waiting/BusyDots";
import { useHasLongWords, useTranslation } from "@/texts";

import { EmergencyStopSlider } from "../stop/EmergencyStopSlider";
import { InterruptExitSlider } from "../stop/InterruptExitSlider";
import { cornerSize } from "../stop/BareStopSlider";
import { SwipeArrowsIcon } from "../stop/SwipeArrowsIcon";
import { exitRun, useIsCoveredByRun } from "./runs";

const performing = { zefra: performingZefra, pemko: performingPemko };

/** Covers the app during every run on the robot. The user can only stop the robot or exit the run. */
export function GlobalTrialRunOverlay() {
  const styles = useStyles();
  const { t } = useTranslation();
  const hasLongWords = useHasLongWords();
  const line = useProductLine();
  const isCovering = useIsCoveredByRun();
  /** The run may end while the user is stopping it: the knob must not disappear under the finger. */
  const [isStopHeld, setIsStopHeld] = useState(false);
  const title = t("common.components.trialRunOverlay.runningTitle");
  return (
    <Overlay isOpen={isCovering || isStopHeld} label={title} isFull level={levels.run}>
      <View style={styles.background}>
        <Image style={styles.robot} source={performing[line]} />
        <View style={styles.heading}>
          <Text style={styles.title}>{title}</Text>
          <BusyDots style={styles.dots} />
        </View>
        <View style={styles.notice}>
          <Text style={styles.noticeTitle}>{t("common.components.trialRunOverlay.noticeTitle")}</Text>
          <Text style={styles.noticeContent}>{t("common.components.trialRunOverlay.noticeContent")}</Text>
        </View>
        <InterruptExitSlider style={hasLongWords ? styles.exitLower : styles.exit} onExit={exitRun} />
        <EmergencyStopSlider
          size={cornerSize}
          style={styles.stop}
          mark={<SwipeArrowsIcon width={20} color={colors.text} />}
          onHold={setIsStopHeld}
        />
      </View>
    </Overlay>
  );
}

const useStyles = designStyles({
  background: { ...StyleSheet.absoluteFill, backgroundColor: colors.background },
  robot: at(155, 164, 970, 472),
  heading: { ...inRow, position: "absolute", left: 620, top: 198, gap: 16 },
  title: { fontSize: 48, lineHeight: 58, fontWeight: "600", letterSpacing: -0.48, color: colors.text },
  dots: { width: 83, height: 51 },
  notice: { position: "absolute", left: 635, top: 329, width: 338, gap: 4 },
  noticeTitle: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.warm },
  noticeContent: { fontSize: 18, lineHeight: 26, color: colors.body },
  exit: { position: "absolute", left: 635, top: 433 },
  exitLower: { position: "absolute", left: 635, top: 463 },
  stop: { position: "absolute", left: 1016, top: 24 },
});

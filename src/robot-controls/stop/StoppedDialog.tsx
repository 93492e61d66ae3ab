import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { levels } from "@/core/overlays/levels";
import { useUserStore } from "@/core/useUserStore";
import { Lines } from "@/core/views/Lines";
import { useHasLongWords, useTranslation } from "@/texts";

import { useInitialization } from "../posture/useInitialization";
import { useStops } from "./stops";

const close = () => useStops.setState({ isDialogOpen: false });

/**
 * This dialog opens after every successful stop with a slider, whatever screen is open. It says what to check before
 * the robot stands up again.
 */
export function StoppedDialog() {
  const styles = useStyles();
  const { t } = useTranslation();
  const hasLongWords = useHasLongWords();
  const isOpen = useStops(({ isDialogOpen }) => isDialogOpen);
  /** The guide for standing up is not available without a login. */
  const isSignedIn = useUserStore(({ token }) => !!token);
  const { Modal, openModal } = useInitialization();
  const restart = () => {
    close();
    openModal();
  };
  return (
    <>
      <ConfirmDialog
        isOpen={isOpen}
        level={levels.run}
        width={hasLongWords ? 600 : 470}
        height={hasLongWords ? 350 : 310}
        title={t("common.components.emergencyStopSlider.stoppedTitle")}
        cancelText={t(isSignedIn ? "common.cancel" : "common.close")}
        confirmText={t("common.components.emergencyStopSlider.releaseAndRestart")}
        showConfirm={isSignedIn}
        onCancel={close}
        onConfirm={restart}
      >
        <View style={styles.content}>
          <Lines style={styles.line}>{t("common.components.emergencyStopSlider.stoppedContent")}</Lines>
        </View>
      </ConfirmDialog>
      {Modal}
    </>
  );
}

const useStyles = designStyles({
  content: { marginHorizontal: 24 },
  line: { fontSize: 20, lineHeight: 32, color: colors.body },
});

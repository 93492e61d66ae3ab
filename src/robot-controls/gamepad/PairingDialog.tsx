import { useState } from "react";
import { Image, View } from "react-native";

import gamepad from "@/assets/robot-controls/gamepad-buttons.webp";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { Lines } from "@/core/views/Lines";
import { useTranslation } from "@/texts";

import { pairGamepad } from "./pairGamepad";

type PairingDialogProps = { isOpen: boolean; onClose: () => void };

/** Once pairing has started, the dialog stays open until the pairing has ended. */
export function PairingDialog({ isOpen, onClose }: PairingDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isPairing, setIsPairing] = useState(false);
  const pair = async () => {
    setIsPairing(true);
    await pairGamepad();
    setIsPairing(false);
    onClose();
  };
  return (
    <ConfirmDialog
      isOpen={isOpen}
      width={560}
      height={490}
      title={t("common.components.joystickStatusBar.connectionTitle")}
      confirmText={t(isPairing ? "common.components.joystickStatusBar.pairing" : "common.confirm")}
      confirmLoading={isPairing}
      onCancel={() => !isPairing && onClose()}
      onConfirm={pair}
    >
      <View style={styles.body}>
        <Lines style={styles.step}>{t("common.components.joystickStatusBar.powerOnStep")}</Lines>
        <Lines style={styles.step}>{t("common.components.joystickStatusBar.pairingStep")}</Lines>
        <Image style={styles.picture} source={gamepad} />
      </View>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  body: { width: 500, gap: 8 },
  step: { fontSize: 20, lineHeight: 28, color: colors.body },
  picture: { width: 500, height: 178, marginTop: 12 },
});

import { useState } from "react";
import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { DEFAULT_ROBOT_TYPE, useRobotTypeStore } from "@/core/robotTypes";
import { ChoiceCard } from "@/core/views/ChoiceCard";
import { useTranslation } from "@/texts";

import { lines } from "./lines";

type DeviceModalProps = {
  onClose: () => void;
  /** The choice is made; called before `onClose`. */
  onConfirm?: () => void;
  title?: string;
};

/** Asks which product line the robot to be added belongs to. */
export function DeviceModal({ isOpen, ...dialog }: DeviceModalProps & { isOpen: boolean }) {
  const stored = useRobotTypeStore(({ selectedRobotType }) => selectedRobotType) || DEFAULT_ROBOT_TYPE;
  // Every opening, and every change of the stored type, starts from that type.
  return isOpen && <OpenDeviceModal key={stored} {...dialog} stored={stored} />;
}

function OpenDeviceModal({ onClose, onConfirm, title, stored }: DeviceModalProps & { stored: string }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [type, setType] = useState(stored);

  const confirm = () => {
    useRobotTypeStore.getState().setSelectedRobotType(type);
    onConfirm?.();
    onClose();
  };
  return (
    <ConfirmDialog
      isOpen
      title={title ?? t("device.selectDeviceTitle")}
      width={720}
      confirmText={t("common.confirm")}
      onConfirm={confirm}
      onCancel={onClose}
      onClose={onClose}
    >
      <View style={styles.cards}>
        {Object.values(lines).map((line) => (
          <ChoiceCard
            key={line.name}
            title={line.name}
            image={line.choice}
            imageStyle={styles.picture}
            isSelected={line.has(type)}
            onPress={() => setType(line.type)}
          />
        ))}
      </View>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  cards: { flexDirection: "row", gap: 24 },
  picture: { width: 240, height: 300 },
});

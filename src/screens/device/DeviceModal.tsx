import { useState } from "react";
import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { DEFAULT_ROBOT_TYPE, useRobotTypeStore } from "@/core/robotTypes";
import { ChoiceCard } from "@/core/views/ChoiceCard";
import { useTranslation } from "@/texts";

import { setupByLine } from "./setupByLine";

type DeviceModalProps = {
  onClose: () => void;
  /** Called when the choice is stored, before `onClose`. */
  onConfirm: () => void;
};

/** Asks for the product line of the robot that the user wants to add. The previous choice is preselected. */
export function DeviceModal({ onClose, onConfirm }: DeviceModalProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { selectedRobotType, setSelectedRobotType } = useRobotTypeStore();
  const [picked, setPicked] = useState<string>();
  const type = picked || selectedRobotType || DEFAULT_ROBOT_TYPE;
  return (
    <ConfirmDialog
      isOpen
      title={t("device.selectDeviceTitle")}
      width={720}
      confirmText={t("common.confirm")}
      onConfirm={() => {
        setSelectedRobotType(type);
        onConfirm();
        onClose();
      }}
      onCancel={onClose}
      onClose={onClose}
    >
      <View style={styles.cards}>
        {Object.values(setupByLine).map((line) => (
          <ChoiceCard
            key={line.name}
            title={line.name}
            image={line.choice}
            imageStyle={styles.picture}
            isSelected={line.has(type)}
            onPress={() => setPicked(line.type)}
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

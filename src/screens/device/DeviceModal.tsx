import { useState } from "react";
import { Image, Text, View } from "react-native";

import chosen from "@/assets/core/chosen.webp";
import { Card } from "@/core/Card";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { DEFAULT_ROBOT_TYPE, useRobotTypeStore } from "@/core/robotTypes";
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
        {Object.values(lines).map((line) => {
          const isChosen = line.has(type);
          return (
            <Card
              key={line.name}
              style={[styles.card, isChosen && styles.chosen]}
              role="radio"
              aria-checked={isChosen}
              onPress={() => setType(line.type)}
            >
              <Image style={styles.picture} source={line.choice} />
              <Text style={styles.name}>{line.name}</Text>
              {isChosen && <Image style={styles.mark} source={chosen} />}
            </Card>
          );
        })}
      </View>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  cards: { flexDirection: "row", gap: 24 },
  card: { width: 312, height: 400, alignItems: "center", paddingTop: 24 },
  chosen: { borderColor: colors.text },
  picture: { width: 240, height: 300 },
  name: { marginTop: 16, fontSize: 22, lineHeight: 32, fontWeight: "500", color: colors.text },
  mark: { position: "absolute", right: -1, bottom: -1, square: 50 },
});

import { router, useSegments } from "expo-router";
import { useRef, useState } from "react";
import { ScrollView } from "react-native";

import lyingZefra from "@/assets/robot-controls/lying-zefra.webp";
import suspendedPemko from "@/assets/robot-controls/suspended-pemko.webp";
import suspendedZefra from "@/assets/robot-controls/suspended-zefra.webp";
import { centered, designStyles } from "@/core/design/designStyles";
import { linkTo } from "@/core/linkTo";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { toastApi } from "@/core/overlays/toastApi";
import { useProductLine } from "@/core/robotTypes";
import { ChoiceCard } from "@/core/views/ChoiceCard";
import { useTranslation } from "@/texts";

export type PostureDialogProps = {
  /** Whether the robot is to stand up or to be stored away. */
  type: "turnOn" | "turnOff";
  isOpen: boolean;
  onClose: () => void;
  /** Called by the cancel button, but not by the close icon. */
  onCancel?: () => void;
};

/** In milliseconds. A double press must not open two guides. */
const CONFIRM_PAUSE = 2_000;

const postures = {
  zefra: [
    { state: "lifting", image: suspendedZefra },
    { state: "lying", image: lyingZefra },
  ],
  pemko: [{ state: "lifting", image: suspendedPemko }],
} as const;

const texts = {
  turnOn: {
    title: "common.selectStateModal.turnOnTitle",
    lifting: "common.selectStateModal.liftingTurnOn",
    lying: "common.selectStateModal.lyingTurnOn",
  },
  turnOff: {
    title: "common.selectStateModal.turnOffTitle",
    lifting: "common.selectStateModal.liftingTurnOff",
    lying: "common.selectStateModal.lyingTurnOff",
  },
} as const;

/** Asks for the robot's posture, and opens the guide for it. */
export function SelectInitialStateModal({ type, isOpen, onClose, onCancel }: PostureDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const options = postures[useProductLine()];
  const [posture, setPosture] = useState<"lifting" | "lying">();
  /** True if the dialog was opened in a guide, after a stop. The next guide then replaces the open one. */
  const isInGuide = useSegments()[0] === "(initialization)";
  const confirmedAt = useRef(-CONFIRM_PAUSE);

  // Nothing is selected when the dialog opens.
  if (!isOpen && posture) setPosture(undefined);

  const confirm = () => {
    if (performance.now() - confirmedAt.current < CONFIRM_PAUSE) return;
    confirmedAt.current = performance.now();
    if (!posture) return toastApi.error(t("common.selectStateModal.selectStateFirst"));
    onClose();
    router[isInGuide ? "replace" : "push"](linkTo("/(initialization)", { type, posture }));
  };
  return (
    <ConfirmDialog
      isOpen={isOpen}
      title={t(texts[type].title)}
      width={options.length > 1 ? 800 : 600}
      height={650}
      confirmText={t("common.confirm")}
      onConfirm={confirm}
      onCancel={() => {
        onCancel?.();
        onClose();
      }}
      onClose={onClose}
    >
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.cards}>
        {options.map(({ state, image }) => (
          <ChoiceCard
            key={state}
            title={t(texts[type][state])}
            image={image}
            imageStyle={styles.image}
            isSelected={state === posture}
            onPress={() => setPosture(state)}
          />
        ))}
      </ScrollView>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  cards: { ...centered, flexGrow: 1, gap: 24 },
  image: { width: 272, height: 285 },
});

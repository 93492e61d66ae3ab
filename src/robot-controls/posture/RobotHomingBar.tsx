import Archive from "lucide-react-native/icons/archive";

import { colors } from "@/core/design/colors";
import { Pill } from "@/core/views/controls/Pill";
import { useTranslation } from "@/texts";

import { useInitialization } from "./useInitialization";

/** Wraps what a button does, for example to refuse it while a task is running. */
export type Guard = (act: () => void) => () => void;

/**
 * Opens the guide for storing the robot away. Unlike the other buttons, this one also works while the robot is not
 * walking.
 */
export function RobotHomingBar({ isDimmed, guard }: { isDimmed: boolean; guard: Guard }) {
  const { t } = useTranslation();
  const { Modal, openModal } = useInitialization("turnOff");
  return (
    <>
      <Pill
        icon={Archive}
        label={t("common.components.robotHomingBar.store")}
        color={isDimmed ? colors.faint : colors.muted}
        hitSlop={10}
        onPress={guard(() => openModal())}
      />
      {Modal}
    </>
  );
}

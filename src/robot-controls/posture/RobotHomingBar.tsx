import Archive from "lucide-react-native/icons/archive";
import { type ComponentProps, useState } from "react";

import { colors } from "@/core/design/colors";
import { Pill } from "@/core/views/controls/Pill";
import { useTranslation } from "@/texts";

import { SelectInitialStateModal } from "./SelectInitialStateModal";

type RobotHomingBarProps = {
  style?: ComponentProps<typeof Pill>["style"];
  /** A posture was confirmed. */
  onPress?: () => void;
  /** The pill was pressed, before its dialog opens. */
  onOpen?: () => void;
  disabled?: boolean;
  /** A disabled pill can still be pressed, to say why it is disabled. */
  onDisabledPress?: () => void;
};

/** The "Store" pill: puts the robot away, whatever it is doing now. */
export function RobotHomingBar({ style, onPress, onOpen, disabled = false, onDisabledPress }: RobotHomingBarProps) {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const press = () => {
    if (disabled) return onDisabledPress?.();
    onOpen?.();
    setIsOpen(true);
  };
  return (
    <>
      <Pill
        style={style}
        icon={Archive}
        label={t("common.components.robotHomingBar.store")}
        color={disabled ? colors.faint : colors.muted}
        hitSlop={10}
        onPress={press}
      />
      <SelectInitialStateModal type="turnOff" isOpen={isOpen} onClose={() => setIsOpen(false)} onConfirm={onPress} />
    </>
  );
}

import { useTranslation } from "@/texts";

import { GamepadKey, Instruction, InstructionDialog } from "./instructions";

type GyroCalibrationDialogProps = { isOpen: boolean; onClose: () => void };

export function GyroCalibrationDialog(props: GyroCalibrationDialogProps) {
  const { t } = useTranslation();
  return (
    <InstructionDialog {...props} width={560} height={482} title={t("config.joystick.gyroCalibration")}>
      <Instruction>
        {t("config.gyro.prefix")}
        <GamepadKey of="shoulder1" />
        {" + "}
        <GamepadKey of="shoulder2" /> {t("config.gyro.suffix")}
      </Instruction>
    </InstructionDialog>
  );
}

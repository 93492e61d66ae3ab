import { View } from "react-native";

import { useIsWordy, useTranslation } from "@/texts";

import { GamepadKey, Instruction, InstructionDialog } from "./instructions";

type StickTriggerCalibrationDialogProps = { isOpen: boolean; onClose: () => void };

export function StickTriggerCalibrationDialog(props: StickTriggerCalibrationDialogProps) {
  const { t } = useTranslation();
  const isWordy = useIsWordy();
  return (
    <InstructionDialog
      {...props}
      width={600}
      height={isWordy ? 680 : 482}
      title={t("config.joystick.stickTriggerCalibration")}
    >
      <Instruction>
        {t("config.stickTrigger.step1Prefix")}
        <GamepadKey of="plus1" />
        {" + "}
        <GamepadKey of="plus2" />
        {" + "}
        <GamepadKey of="m" /> {t("config.stickTrigger.step1Suffix")}
      </Instruction>
      <View>
        {(["step2", "step2a", "step2b"] as const).map((step) => (
          <Instruction key={step}>{t(`config.stickTrigger.${step}`)}</Instruction>
        ))}
      </View>
      <View>
        <Instruction>
          {t("config.stickTrigger.step3Prefix")}
          <GamepadKey of="circleDown" />
          {t("config.stickTrigger.step3Suffix")}
        </Instruction>
        <Instruction>{t("config.stickTrigger.tip1")}</Instruction>
        <Instruction>{t("config.stickTrigger.tip2")}</Instruction>
      </View>
    </InstructionDialog>
  );
}

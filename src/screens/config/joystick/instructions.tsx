import { Image, Text, View } from "react-native";

import device from "@/assets/config/joystick-device.webp";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { SimpleAlert } from "@/core/overlays/SimpleAlert";
import { Lines } from "@/core/views/Lines";
import { useHasLongWords, useTranslation } from "@/texts";

import { GamepadKey } from "./GamepadKey";

type InstructionsProps = { isOpen: boolean; title: string; onClose: () => void };

export function StickTriggerCalibrationDialog(dialog: InstructionsProps) {
  const { text } = useStyles();
  const { t } = useTranslation();
  const hasLongWords = useHasLongWords();
  return (
    <SimpleAlert {...dialog} width={600} height={hasLongWords ? 680 : 482}>
      <Text style={text}>
        {t("config.stickTrigger.step1Prefix")}
        <GamepadKey of="plus1" />
        {" + "}
        <GamepadKey of="plus2" />
        {" + "}
        <GamepadKey of="m" /> {t("config.stickTrigger.step1Suffix")}
      </Text>
      <View>
        <Text style={text}>{t("config.stickTrigger.step2")}</Text>
        <Lines style={text}>{`${t("config.stickTrigger.step2a")}\n${t("config.stickTrigger.step2b")}`}</Lines>
      </View>
      <View>
        <Text style={text}>
          {t("config.stickTrigger.step3Prefix")}
          <GamepadKey of="circleDown" />
          {t("config.stickTrigger.step3Suffix")}
        </Text>
        <Lines style={text}>{`${t("config.stickTrigger.tip1")}\n${t("config.stickTrigger.tip2")}`}</Lines>
      </View>
    </SimpleAlert>
  );
}

export function GyroCalibrationDialog(dialog: InstructionsProps) {
  const { text, picture } = useStyles();
  const { t } = useTranslation();
  return (
    <SimpleAlert {...dialog} width={560} height={482}>
      <Image style={picture} source={device} resizeMode="contain" />
      <Text style={text}>
        {t("config.gyro.prefix")}
        <GamepadKey of="shoulder1" />
        {" + "}
        <GamepadKey of="shoulder2" /> {t("config.gyro.suffix")}
      </Text>
    </SimpleAlert>
  );
}

const useStyles = designStyles({
  text: { fontSize: 16, lineHeight: 28, color: colors.body },
  picture: { width: 200, height: 150, alignSelf: "center" },
});

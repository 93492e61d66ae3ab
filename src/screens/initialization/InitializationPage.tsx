import { useLocalSearchParams } from "expo-router";
import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Appearing } from "@/core/overlays/Appearing";
import { Screen } from "@/core/views/Screen";
import { EmergencyStopSlider } from "@/robot-controls/stop/EmergencyStopSlider";
import { cornerStop } from "@/robot-controls/stop/StopSlider";
import { useTranslation } from "@/texts";

import { type Posture, TurnOff, TurnOn } from "./guides";

const backTitles = {
  turnOn: {
    lifting: "initialization.backTitle.liftingOn",
    lying: "initialization.backTitle.lyingOn",
    box: "initialization.backTitle.boxOn",
  },
  turnOff: {
    lifting: "initialization.backTitle.liftingOff",
    lying: "initialization.backTitle.lyingOff",
    box: "initialization.backTitle.boxOff",
  },
} as const;
const isPosture = (text?: string): text is Posture => !!text && Object.hasOwn(backTitles.turnOn, text);

/** Stands the robot up from the posture in which it rests, or puts it away in one. */
export function InitializationPage() {
  const styles = useStyles();
  const { t } = useTranslation();
  const params = useLocalSearchParams<{ type?: string; posture?: string | string[] }>();
  const type = params.type === "turnOn" ? "turnOn" : "turnOff";
  const posture = [params.posture].flat()[0];
  const [step, setStep] = useState<1 | 2>(1);

  const Guide = type === "turnOn" ? TurnOn : TurnOff;
  return (
    <Screen title={t(backTitles[type][isPosture(posture) ? posture : "lying"])}>
      {(posture === "lifting" || posture === "box") && (
        <View style={styles.step}>
          <Text style={styles.stepName}>{t(step === 1 ? "initialization.step.one" : "initialization.step.two")}</Text>
          <Text style={styles.stepCount}>{step}/2</Text>
        </View>
      )}
      <Appearing key={step}>
        {isPosture(posture) && <Guide posture={posture} step={step} onNext={() => setStep(2)} />}
      </Appearing>
      <EmergencyStopSlider style={styles.stop} size={cornerStop} />
    </Screen>
  );
}

const useStyles = designStyles({
  step: {
    position: "absolute",
    top: 92,
    left: 0,
    right: 0,
    flexDirection: "row",
    alignItems: "baseline",
    justifyContent: "center",
    gap: 12,
  },
  stop: { position: "absolute", right: 24, top: 24 },
  stepName: { fontSize: 36, lineHeight: 44, fontWeight: "600", color: colors.text },
  stepCount: { fontSize: 20, lineHeight: 28, color: colors.muted },
});

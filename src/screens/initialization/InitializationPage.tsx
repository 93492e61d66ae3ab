import { useLocalSearchParams } from "expo-router";
import { useEffect, useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { goBack } from "@/core/goBack";
import { PressGuard } from "@/core/overlays/PressGuard";
import { Screen } from "@/core/views/Screen";
import { EmergencyStopSlider } from "@/robot-controls/stop/EmergencyStopSlider";
import { cornerSize } from "@/robot-controls/stop/BareStopSlider";
import { onLimp } from "@/robot-link";
import { useTranslation } from "@/texts";

import { type RestingPosture, startUpGuides, turnOffGuides } from "./guides";
import { GuideStep } from "./GuideStep";

/** Guides the user in making the robot stand up from its resting posture, or in storing it away. */
export function InitializationPage() {
  const styles = useStyles();
  const { t } = useTranslation();
  const params = useLocalSearchParams<{ type?: string; posture?: string | string[] }>();
  const guides = params.type === "turnOn" ? startUpGuides : turnOffGuides;
  const posture = [params.posture].flat()[0] ?? "";
  const guide = Object.hasOwn(guides, posture) ? guides[posture as RestingPosture] : undefined;
  const steps = guide?.steps ?? [];
  /** `restarts` is part of the `key` below: after a restart, the first step's button can be pressed again. */
  const [{ index, restarts }, setProgress] = useState({ index: 0, restarts: 0 });
  const step = steps[index];
  const goOn = () => setProgress({ index: index + 1, restarts });
  useEffect(() => {
    if (guides !== startUpGuides) return;
    // A robot that was stopped would fall when it is taken off its rack. It has to stand up first.
    return onLimp(() => setProgress(({ restarts }) => ({ index: 0, restarts: restarts + 1 })));
  }, [guides]);
  return (
    <Screen title={t((guide ?? guides.lying).title)}>
      {steps.length > 1 && (
        <View style={styles.step}>
          <Text style={styles.stepName}>{t(`initialization.step.${index === 0 ? "one" : "two"}`)}</Text>
          <Text style={styles.stepCount}>
            {index + 1}/{steps.length}
          </Text>
        </View>
      )}
      <PressGuard key={`${index} ${restarts}`}>
        {step && <GuideStep step={step} onNext={step === steps.at(-1) ? goBack : goOn} />}
      </PressGuard>
      <EmergencyStopSlider style={styles.stop} size={cornerSize} />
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

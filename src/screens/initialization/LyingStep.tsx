import { Image, View } from "react-native";

import lyingPemko from "@/assets/initialization/lying-pemko.webp";
import lyingZefra from "@/assets/initialization/lying-zefra.webp";
import { designStyles } from "@/core/design/designStyles";
import { goBack } from "@/core/goBack";
import { useProductLine } from "@/core/robotTypes";
import type { Moves } from "@/robot-link/robotApi";
import { useTranslation } from "@/texts";

import { GuideStep } from "./GuideStep";
import { Tips } from "./Tips";
import { usePostureChange } from "./usePostureChange";

const pictures = { zefra: lyingZefra, pemko: lyingPemko };
const guides = {
  turnOn: {
    send: (robot: Moves) => robot.requestStandup("lying"),
    posture: "standing",
    done: "initialization.turnOn.standupSuccess",
    failed: "initialization.turnOn.standupFailed",
    button: "initialization.turnOn.button",
    ground: "initialization.turnOn.lyingContent1",
    zefra: "initialization.turnOn.lyingContent2",
    pemko: "initialization.turnOn.lyingContent2Pemko",
  },
  turnOff: {
    send: (robot: Moves) => robot.requestLieDown(),
    posture: "lying",
    done: "initialization.turnOff.lieDownSuccess",
    failed: "initialization.turnOff.lieDownFailed",
    button: "initialization.turnOff.button",
    ground: "initialization.turnOff.lyingContent1",
    zefra: "initialization.turnOff.lyingContent2",
    pemko: "initialization.turnOff.lyingContent2Pemko",
  },
} as const;

/** Up from the ground, or down onto it: one step. */
export function LyingStep({ type }: { type: "turnOn" | "turnOff" }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const line = useProductLine();
  const guide = guides[type];
  const change = usePostureChange({ ...guide, goOn: goBack });
  return (
    <GuideStep
      button={{ label: t(guide.button), ...change }}
      picture={<Image style={styles.robot} source={pictures[line]} resizeMode="contain" />}
    >
      <View style={styles.tips}>
        <Tips tips={[t(guide.ground), t(guide[line])]} />
      </View>
    </GuideStep>
  );
}

const useStyles = designStyles({
  tips: { width: 396, gap: 30, marginRight: 48 },
  robot: { width: 436, height: 350 },
});

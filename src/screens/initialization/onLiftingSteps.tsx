import Ban from "lucide-react-native/icons/ban";
import { Text, View } from "react-native";

import chestPemko from "@/assets/initialization/chest-pemko.webp";
import chestZefra from "@/assets/initialization/chest-zefra.webp";
import feetPemko from "@/assets/initialization/feet-down-pemko.webp";
import feetZefra from "@/assets/initialization/feet-down-zefra.webp";
import hangingPemko from "@/assets/initialization/hanging-pemko.webp";
import hangingZefra from "@/assets/initialization/hanging-zefra.webp";
import standingPemko from "@/assets/initialization/standing-pemko.webp";
import standingZefra from "@/assets/initialization/standing-zefra.webp";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useProductLine } from "@/core/robotTypes";
import { Icon } from "@/core/views/Icon";
import type { Moves } from "@/robot-link/robotApi";
import { useTranslation } from "@/texts";

import { CloseUp } from "./CloseUp";
import { GuideStep, RobotPicture } from "./GuideStep";
import { pointTo } from "./pointTo";
import { Tips } from "./Tips";
import { useFinish } from "./useFinish";
import { usePostureChange } from "./usePostureChange";

const pictures = {
  zefra: { chest: chestZefra, feet: feetZefra, hanging: hangingZefra, standing: standingZefra },
  pemko: { chest: chestPemko, feet: feetPemko, hanging: hangingPemko, standing: standingPemko },
};
const pointers = { zefra: "toZefra", pemko: "toPemko" } as const;
const lampTips = {
  zefra: "initialization.onLifting.stepOneTip",
  pemko: "initialization.onLifting.stepOneTipPemko",
} as const;

/** The robot hangs from its rack and takes its standing posture in the air. */
export function OnLiftingStepOne({ onNext }: { onNext: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const line = useProductLine();
  const change = usePostureChange({
    send: (robot: Moves) => robot.requestStandup("hanging"),
    posture: "standing",
    done: "initialization.onLifting.standupSuccess",
    failed: "initialization.onLifting.standupFailed",
    goOn: onNext,
  });
  return (
    <GuideStep
      pointer={styles[pointers[line]]}
      button={{ label: t("initialization.onLifting.button"), ...change }}
      picture={
        <RobotPicture source={pictures[line].hanging}>
          <View style={[styles.noTouch, styles[line]]}>
            <Icon of={Ban} size={72} color={colors.stop} />
            <Text style={styles.noTouchLabel}>{t("initialization.onLifting.noTouch")}</Text>
          </View>
        </RobotPicture>
      }
    >
      <CloseUp source={pictures[line].chest} />
      <View style={styles.tips}>
        <Tips tips={[t(lampTips[line])]} />
      </View>
    </GuideStep>
  );
}

/** The user lowers the robot and frees it. */
export function OnLiftingStepTwo() {
  const styles = useStyles();
  const { t } = useTranslation();
  const line = useProductLine();
  const button = useFinish("initialization.onLifting.completed");
  return (
    <GuideStep pointer={styles.toFeet} button={button} picture={<RobotPicture source={pictures[line].standing} />}>
      <View style={styles.tips}>
        <Tips tips={[t("initialization.onLifting.stepTwoTip1"), t("initialization.onLifting.stepTwoTip2")]} />
      </View>
      <CloseUp source={pictures[line].feet} />
    </GuideStep>
  );
}

const useStyles = designStyles({
  tips: { width: 350, gap: 16, marginVertical: 24 },
  toZefra: pointTo(150, 140),
  toPemko: pointTo(150, 196),
  toFeet: pointTo(146, 382, true),
  noTouch: { position: "absolute", left: 0, right: 0, alignItems: "center", gap: 12 },
  // On each robot's chest.
  zefra: { top: 130 },
  pemko: { top: 168 },
  noTouchLabel: {
    paddingHorizontal: 16,
    paddingVertical: 4,
    borderRadius: 18,
    overflow: "hidden",
    backgroundColor: colors.stopGround,
    fontSize: 20,
    lineHeight: 28,
    fontWeight: "600",
    color: colors.stopText,
  },
});

import { Image, View } from "react-native";

import feetPemko from "@/assets/initialization/feet-lifted-pemko.webp";
import feetZefra from "@/assets/initialization/feet-lifted-zefra.webp";
import frontPemko from "@/assets/initialization/front-pemko.webp";
import frontZefra from "@/assets/initialization/front-zefra.webp";
import hangingPemko from "@/assets/initialization/hanging-pemko.webp";
import hangingZefra from "@/assets/initialization/hanging-zefra.webp";
import sidePemko from "@/assets/initialization/side-pemko.webp";
import sideZefra from "@/assets/initialization/side-zefra.webp";
import turn from "@/assets/initialization/turn.webp";
import { designStyles } from "@/core/design/designStyles";
import { useProductLine } from "@/core/robotTypes";
import type { Moves } from "@/robot-link/robotApi";
import { useTranslation } from "@/texts";

import { CloseUp } from "./CloseUp";
import { GuideStep, RobotPicture } from "./GuideStep";
import { pointTo } from "./pointTo";
import { PreparationCard } from "./PreparationCard";
import { Tips } from "./Tips";
import { useFinish } from "./useFinish";
import { usePostureChange } from "./usePostureChange";

const pictures = {
  zefra: { side: sideZefra, front: frontZefra, hanging: hangingZefra, feet: feetZefra },
  pemko: { side: sidePemko, front: frontPemko, hanging: hangingPemko, feet: feetPemko },
};
const lampTips = {
  zefra: "initialization.offLifting.prepareTip3",
  pemko: "initialization.offLifting.prepareTip3Pemko",
} as const;

/** The robot, hung on its rack, lets go of its joints. */
export function OffLiftingStepOne({ onNext }: { onNext: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const line = useProductLine();
  const change = usePostureChange({
    send: (robot: Moves) => robot.requestDamping(),
    posture: "damped",
    done: "initialization.offLifting.dampingSuccess",
    failed: "initialization.offLifting.dampingFailed",
    goOn: onNext,
  });
  return (
    <GuideStep
      pointer={styles.toBack}
      button={{ label: t("initialization.offLifting.button"), ...change }}
      picture={
        <>
          <View>
            <Image style={styles.side} source={pictures[line].side} resizeMode="contain" />
            <Image style={styles.turn} source={turn} />
          </View>
          <RobotPicture source={pictures[line].front} />
        </>
      }
    >
      <PreparationCard
        title={t("initialization.offLifting.prepareTitle")}
        tips={[
          t("initialization.offLifting.prepareTip1"),
          t("initialization.offLifting.prepareTip2"),
          t(lampTips[line]),
        ]}
      />
    </GuideStep>
  );
}

/** The user raises the robot off the ground. */
export function OffLiftingStepTwo() {
  const styles = useStyles();
  const { t } = useTranslation();
  const line = useProductLine();
  const button = useFinish();
  return (
    <GuideStep pointer={styles.toFeet} button={button} picture={<RobotPicture source={pictures[line].hanging} />}>
      <View style={styles.tips}>
        <Tips tips={[t("initialization.offLifting.stepTwoTip1"), t("initialization.offLifting.stepTwoTip2")]} />
      </View>
      <CloseUp source={pictures[line].feet} />
    </GuideStep>
  );
}

const useStyles = designStyles({
  toBack: pointTo(60, 166),
  toFeet: pointTo(160, 340, true),
  side: { width: 175, height: 320 },
  turn: { position: "absolute", left: 150, bottom: 8, width: 60, height: 30 },
  tips: { width: 350, gap: 16, marginVertical: 24 },
});

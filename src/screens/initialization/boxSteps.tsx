import { Image, type ImageStyle, type StyleProp, View } from "react-native";

import boxSeated from "@/assets/initialization/box-seated.webp";
import boxStanding from "@/assets/initialization/box-standing.webp";
import { designStyles } from "@/core/design/designStyles";
import type { Moves } from "@/robot-link/robotApi";
import { type TextKey, useTranslation } from "@/texts";

import { GuideStep } from "./GuideStep";
import { pointTo } from "./pointTo";
import { PreparationCard } from "./PreparationCard";
import { Tips } from "./Tips";
import { useFinish } from "./useFinish";
import { usePostureChange } from "./usePostureChange";

const pictures = { seated: boxSeated, standing: boxStanding };
type Picture = keyof typeof pictures;
type FirstStepProps = {
  onNext: () => void;
};

const stepsOne = {
  turnOn: {
    picture: "seated",
    send: (robot: Moves) => robot.requestStandup("sitting"),
    posture: "standing",
    done: "initialization.box.standupSuccess",
    failed: "initialization.box.standupFailed",
    button: "initialization.box.startButton",
    title: "initialization.box.prepareTitle",
    tips: [
      "initialization.box.prepareTip1",
      "initialization.box.prepareTip2",
      "initialization.box.prepareTip3",
      "initialization.box.prepareTip4",
    ],
  },
  turnOff: {
    picture: "standing",
    send: (robot: Moves) => robot.requestFromStandToSit(),
    posture: "sitting",
    done: "initialization.boxOff.sitDownSuccess",
    failed: "initialization.boxOff.sitDownFailed",
    button: "initialization.boxOff.startButton",
    title: "initialization.boxOff.prepareTitle",
    tips: [
      "initialization.boxOff.prepareTip1",
      "initialization.boxOff.prepareTip2",
      "initialization.boxOff.prepareTip3",
    ],
  },
} as const;

function StepOne({ guide, onNext }: FirstStepProps & { guide: (typeof stepsOne)[keyof typeof stepsOne] }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const change = usePostureChange({ ...guide, goOn: onNext, delay: 1_000 });
  return (
    <GuideStep
      pointer={styles[guide.picture]}
      button={{ label: t(guide.button), ...change }}
      picture={<BoxPicture of={guide.picture} style={styles.beside} />}
    >
      <PreparationCard title={t(guide.title)} tips={guide.tips.map((tip) => t(tip))} />
    </GuideStep>
  );
}

export const OnBoxStepOne = (props: FirstStepProps) => <StepOne {...props} guide={stepsOne.turnOn} />;
export const OffBoxStepOne = (props: FirstStepProps) => <StepOne {...props} guide={stepsOne.turnOff} />;

function StepTwo({ picture, tips, completed }: { picture: Picture; tips: TextKey[]; completed: TextKey }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <GuideStep button={useFinish(completed)} picture={<BoxPicture of={picture} />}>
      <View style={styles.tips}>
        <Tips tips={tips.map((tip) => t(tip))} />
      </View>
    </GuideStep>
  );
}

/** The robot walks out of its box. */
export const OnBoxStepTwo = () => (
  <StepTwo
    picture="standing"
    completed="initialization.box.completed"
    tips={[
      "initialization.box.stepTwoTip1",
      "initialization.box.stepTwoTip2",
      "initialization.box.stepTwoTip3",
      "initialization.box.stepTwoTip4",
    ]}
  />
);

/** The user packs the seated robot. */
export const OffBoxStepTwo = () => (
  <StepTwo
    picture="seated"
    completed="initialization.boxOff.completed"
    tips={[
      "initialization.boxOff.stepTwoTip1",
      "initialization.boxOff.stepTwoTip2",
      "initialization.boxOff.stepTwoTip3",
    ]}
  />
);

function BoxPicture({ of, style }: { of: Picture; style?: StyleProp<ImageStyle> }) {
  const styles = useStyles();
  return <Image style={[styles.box, style]} source={pictures[of]} resizeMode="contain" />;
}

const useStyles = designStyles({
  // To the side of the box.
  seated: pointTo(68, 246),
  standing: pointTo(98, 246),
  box: { width: 687, height: 435 },
  // The picture is dark at its left.
  beside: { marginLeft: -100 },
  tips: { width: 375, gap: 16, marginLeft: 48 },
});

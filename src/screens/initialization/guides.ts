import type { ProductLine } from "@/core/robotTypes";
import type { TextKey } from "@/texts";

import type { PostureChange } from "./changePosture";
import type { closeUps, posturePictures } from "./pictures";

/** One value for both product lines, or a value for each. */
type ByLine<Value> = Value | Record<ProductLine, Value>;

export type GuideStepContent = {
  /** What the robot does when the user presses the button. A step without a move is done by hand. */
  move?: PostureChange & {
    button: TextKey;
    /** How long the result is shown before the guide continues. */
    resultMs?: number;
  };
  /** Shown when the user has finished a step that is done by hand. */
  completed?: TextKey;
  /** The title of a card with the tips. Such tips say what must be ready before the robot moves. */
  title?: TextKey;
  tips: ByLine<TextKey>[];
  /** A close-up of the robot, above or below the tips. */
  above?: keyof typeof closeUps.zefra;
  below?: keyof typeof closeUps.zefra;
  scene: keyof typeof posturePictures.zefra;
  /** The point in the picture at which the line from the instructions ends. */
  pointer?: ByLine<"chest" | "lowChest" | "feetDown" | "feetLifted" | "back" | "seated" | "standing">;
  /** Shows the sign that nobody may touch the robot. */
  isUntouchable?: boolean;
};

/** How a robot rests: hanging from a rack, lying on the ground, or sitting in its packing box. */
export type RestingPosture = "lifting" | "lying" | "box";
/** The page has headings for two steps: "Step 1" and "Step 2". */
type Steps = [GuideStepContent, GuideStepContent?];
type Guides = Record<RestingPosture, { title: TextKey; steps: Steps }>;

/** The robot stands up from the ground, or lies down on it. */
const lyingStep = (type: "turnOn" | "turnOff", move: PostureChange): GuideStepContent => ({
  move: { ...move, button: `initialization.${type}.button` },
  tips: [
    `initialization.${type}.lyingContent1`,
    { zefra: `initialization.${type}.lyingContent2`, pemko: `initialization.${type}.lyingContent2Pemko` },
  ],
  scene: "lying",
});

/** The robot takes its standing posture while it hangs on the rack. */
const onLiftingStepOne: GuideStepContent = {
  move: {
    button: "initialization.onLifting.button",
    send: (robot) => robot.requestStandup("hanging"),
    done: "initialization.onLifting.standupSuccess",
    failed: "initialization.onLifting.standupFailed",
  },
  above: "chest",
  tips: [{ zefra: "initialization.onLifting.stepOneTip", pemko: "initialization.onLifting.stepOneTipPemko" }],
  scene: "hanging",
  pointer: { zefra: "chest", pemko: "lowChest" },
  isUntouchable: true,
};
/** The user lowers the robot and takes it off the rack. */
const onLiftingStepTwo: GuideStepContent = {
  completed: "initialization.onLifting.completed",
  tips: ["initialization.onLifting.stepTwoTip1", "initialization.onLifting.stepTwoTip2"],
  below: "feetDown",
  scene: "standing",
  pointer: "feetDown",
};

const onBoxStepOne: GuideStepContent = {
  move: {
    button: "initialization.box.startButton",
    send: (robot) => robot.requestStandup("sitting"),
    done: "initialization.box.standupSuccess",
    failed: "initialization.box.standupFailed",
    resultMs: 1_000,
  },
  title: "initialization.box.prepareTitle",
  tips: [
    "initialization.box.prepareTip1",
    "initialization.box.prepareTip2",
    "initialization.box.prepareTip3",
    "initialization.box.prepareTip4",
  ],
  scene: "boxSeated",
  pointer: "seated",
};
/** The user walks the robot out of its box. */
const onBoxStepTwo: GuideStepContent = {
  completed: "initialization.box.completed",
  tips: [
    "initialization.box.stepTwoTip1",
    "initialization.box.stepTwoTip2",
    "initialization.box.stepTwoTip3",
    "initialization.box.stepTwoTip4",
  ],
  scene: "boxStanding",
};

/** The robot hangs on its rack, and its joints go limp. */
const offLiftingStepOne: GuideStepContent = {
  move: {
    button: "initialization.offLifting.button",
    send: (robot) => robot.requestDamping(),
    endsLimp: true,
    done: "initialization.offLifting.dampingSuccess",
    failed: "initialization.offLifting.dampingFailed",
  },
  title: "initialization.offLifting.prepareTitle",
  tips: [
    "initialization.offLifting.prepareTip1",
    "initialization.offLifting.prepareTip2",
    { zefra: "initialization.offLifting.prepareTip3", pemko: "initialization.offLifting.prepareTip3Pemko" },
  ],
  scene: "front",
  pointer: "back",
};
/** The user raises the robot off the ground. */
const offLiftingStepTwo: GuideStepContent = {
  tips: ["initialization.offLifting.stepTwoTip1", "initialization.offLifting.stepTwoTip2"],
  below: "feetLifted",
  scene: "hanging",
  pointer: "feetLifted",
};

const offBoxStepOne: GuideStepContent = {
  move: {
    button: "initialization.boxOff.startButton",
    send: (robot) => robot.requestFromStandToSit(),
    endsLimp: true,
    done: "initialization.boxOff.sitDownSuccess",
    failed: "initialization.boxOff.sitDownFailed",
    resultMs: 1_000,
  },
  title: "initialization.boxOff.prepareTitle",
  tips: ["initialization.boxOff.prepareTip1", "initialization.boxOff.prepareTip2", "initialization.boxOff.prepareTip3"],
  scene: "boxStanding",
  pointer: "standing",
};
/** The user packs the seated robot. */
const offBoxStepTwo: GuideStepContent = {
  completed: "initialization.boxOff.completed",
  tips: ["initialization.boxOff.stepTwoTip1", "initialization.boxOff.stepTwoTip2", "initialization.boxOff.stepTwoTip3"],
  scene: "boxSeated",
};

export const startUpGuides: Guides = {
  lifting: { title: "common.selectStateModal.liftingTurnOn", steps: [onLiftingStepOne, onLiftingStepTwo] },
  lying: {
    title: "common.selectStateModal.lyingTurnOn",
    steps: [
      lyingStep("turnOn", {
        send: (robot) => robot.requestStandup("lying"),
        done: "initialization.turnOn.standupSuccess",
        failed: "initialization.turnOn.standupFailed",
      }),
    ],
  },
  box: { title: "initialization.backTitle.boxOn", steps: [onBoxStepOne, onBoxStepTwo] },
};
export const turnOffGuides: Guides = {
  lifting: { title: "common.selectStateModal.liftingTurnOff", steps: [offLiftingStepOne, offLiftingStepTwo] },
  lying: {
    title: "common.selectStateModal.lyingTurnOff",
    steps: [
      lyingStep("turnOff", {
        send: (robot) => robot.requestLieDown(),
        endsLimp: true,
        done: "initialization.turnOff.lieDownSuccess",
        failed: "initialization.turnOff.lieDownFailed",
      }),
    ],
  },
  box: { title: "initialization.backTitle.boxOff", steps: [offBoxStepOne, offBoxStepTwo] },
};

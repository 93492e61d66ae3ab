import type { ProductLine } from "@/core/robotTypes";
import type { TextKey } from "@/texts";

import type { PostureChange } from "./changePosture";
import type { closeUps, scenes } from "./pictures";

/** The same for both product lines, or one for each. */
type Own<Value> = Value | Record<ProductLine, Value>;

export type Step = {
  /** What the button makes the robot do. Without it, the rest is done by hand. */
  move?: PostureChange & { delay?: number };
  /** Told at the end of what was done by hand. */
  completed?: TextKey;
  /** Puts the tips onto a card: they tell what must be ready before the robot moves. */
  title?: TextKey;
  tips: Own<TextKey>[];
  /** A detail of the robot, above or below the tips. */
  above?: keyof typeof closeUps.zefra;
  below?: keyof typeof closeUps.zefra;
  scene: keyof typeof scenes.zefra;
  /** Where in the picture the line from the instructions ends. */
  pointer?: Own<"chest" | "lowChest" | "feetDown" | "feetLifted" | "back" | "seated" | "standing">;
  isUntouchable?: boolean;
};
export type Guide = { title: TextKey; steps: Step[] };

export const guides = {
  turnOn: {
    /** Hanging from a rack. */
    lifting: {
      title: "initialization.backTitle.liftingOn",
      steps: [
        {
          move: {
            send: (robot) => robot.requestStandup("hanging"),
            posture: "standing",
            done: "initialization.onLifting.standupSuccess",
            failed: "initialization.onLifting.standupFailed",
          },
          above: "chest",
          tips: [{ zefra: "initialization.onLifting.stepOneTip", pemko: "initialization.onLifting.stepOneTipPemko" }],
          scene: "hanging",
          pointer: { zefra: "chest", pemko: "lowChest" },
          isUntouchable: true,
        },
        {
          completed: "initialization.onLifting.completed",
          tips: ["initialization.onLifting.stepTwoTip1", "initialization.onLifting.stepTwoTip2"],
          below: "feetDown",
          scene: "standing",
          pointer: "feetDown",
        },
      ],
    },
    /** Flat on the ground. */
    lying: {
      title: "initialization.backTitle.lyingOn",
      steps: [
        {
          move: {
            send: (robot) => robot.requestStandup("lying"),
            posture: "standing",
            done: "initialization.turnOn.standupSuccess",
            failed: "initialization.turnOn.standupFailed",
          },
          tips: [
            "initialization.turnOn.lyingContent1",
            { zefra: "initialization.turnOn.lyingContent2", pemko: "initialization.turnOn.lyingContent2Pemko" },
          ],
          scene: "lying",
        },
      ],
    },
    /** In its packing box, out of which the user then walks it. */
    box: {
      title: "initialization.backTitle.boxOn",
      steps: [
        {
          move: {
            send: (robot) => robot.requestStandup("sitting"),
            posture: "standing",
            done: "initialization.box.standupSuccess",
            failed: "initialization.box.standupFailed",
            delay: 1_000,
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
        },
        {
          completed: "initialization.box.completed",
          tips: [
            "initialization.box.stepTwoTip1",
            "initialization.box.stepTwoTip2",
            "initialization.box.stepTwoTip3",
            "initialization.box.stepTwoTip4",
          ],
          scene: "boxStanding",
        },
      ],
    },
  },
  turnOff: {
    /** On its rack, the robot lets go of its joints; then the user raises it off the ground. */
    lifting: {
      title: "initialization.backTitle.liftingOff",
      steps: [
        {
          move: {
            send: (robot) => robot.requestDamping(),
            posture: "damped",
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
        },
        {
          tips: ["initialization.offLifting.stepTwoTip1", "initialization.offLifting.stepTwoTip2"],
          below: "feetLifted",
          scene: "hanging",
          pointer: "feetLifted",
        },
      ],
    },
    lying: {
      title: "initialization.backTitle.lyingOff",
      steps: [
        {
          move: {
            send: (robot) => robot.requestLieDown(),
            posture: "lying",
            done: "initialization.turnOff.lieDownSuccess",
            failed: "initialization.turnOff.lieDownFailed",
          },
          tips: [
            "initialization.turnOff.lyingContent1",
            { zefra: "initialization.turnOff.lyingContent2", pemko: "initialization.turnOff.lyingContent2Pemko" },
          ],
          scene: "lying",
        },
      ],
    },
    box: {
      title: "initialization.backTitle.boxOff",
      steps: [
        {
          move: {
            send: (robot) => robot.requestFromStandToSit(),
            posture: "sitting",
            done: "initialization.boxOff.sitDownSuccess",
            failed: "initialization.boxOff.sitDownFailed",
            delay: 1_000,
          },
          title: "initialization.boxOff.prepareTitle",
          tips: [
            "initialization.boxOff.prepareTip1",
            "initialization.boxOff.prepareTip2",
            "initialization.boxOff.prepareTip3",
          ],
          scene: "boxStanding",
          pointer: "standing",
        },
        {
          completed: "initialization.boxOff.completed",
          tips: [
            "initialization.boxOff.stepTwoTip1",
            "initialization.boxOff.stepTwoTip2",
            "initialization.boxOff.stepTwoTip3",
          ],
          scene: "boxSeated",
        },
      ],
    },
  },
} satisfies Record<string, Record<string, Guide>>;

import Leaf from "lucide-react-native/icons/leaf";
import { useEffect, useRef, useState } from "react";

import { abilitiesOf } from "@/core/abilities";
import { useFlow } from "@/core/flow";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { levels } from "@/core/overlays/levels";
import { toastApi } from "@/core/overlays/toastApi";
import { Icon } from "@/core/views/Icon";
import { robotNow, useWebSocket } from "@/robot-link";
import { type Moves, pushes } from "@/robot-link/robotApi";
import { type TextKey, useTranslation } from "@/texts";

import { type Ending, isStop } from "../activity/hold";
import { takeRobot } from "../activity/takeRobot";
import { requireStopSlider } from "../stop/requireStopSlider";
import { untilStopsAreAnswered } from "../stop/stops";

const outcomes = new Map<unknown, TextKey>([
  ["success", "common.lowPowerPrompt.success"],
  ["fail_invalid_mode", "common.lowPowerPrompt.invalidMode"],
  ["fail_no_joy_button_map", "common.lowPowerPrompt.mappingMissing"],
  ["fail_timeout", "common.lowPowerPrompt.timeout"],
]);

/** Makes the robot lie down. Resolves to the message for the user. */
const enterLowPower = (robot: Moves) =>
  robot.requestEnterLowPower().then(
    ({ data }) => outcomes.get(data.result) ?? "common.lowPowerPrompt.failed",
    () => "common.lowPowerPrompt.requestFailed" as const,
  );

/** The robot can lie down only while it is walking. */
function canLieDown() {
  const { accid, robotStatus } = robotNow();
  return abilitiesOf(accid).hasLowPowerMode && robotStatus === "Walk";
}

/** Asks whether a robot with an almost empty battery may lie down, over whatever screen is open. */
export function LowPowerPromptReporter() {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  // While the user decides, the robot may lie down by itself.
  useEffect(() => (isOpen ? requireStopSlider() : undefined), [isOpen]);
  const previousGuid = useRef<string>(undefined);

  useWebSocket({
    onMessage: ({ title, guid, data }) => {
      if (title !== pushes.lowPowerPrompt || data.result !== "prompt" || !canLieDown()) return;
      // The robot repeats a prompt with the same guid.
      if (guid && guid === previousGuid.current) return;
      previousGuid.current = guid;
      setIsOpen(true);
    },
  });

  const switching = useFlow(async (step) => {
    const onEnd = (ending: Ending) => {
      if (!isStop(ending)) return;
      setIsOpen(false);
      step.stop();
    };
    const { robot } = await step(takeRobot(step, { outlivesHold: true, onEnd }));
    const outcome = await step(enterLowPower(robot));
    // A stop may still be unanswered. If it succeeds, `onEnd` ends this flow during the wait.
    await step(untilStopsAreAnswered());
    if (outcome !== "common.lowPowerPrompt.success") return toastApi.error(t(outcome));
    setIsOpen(false);
    toastApi.success(t(outcome));
  });

  const later = () => switching.isRunning || setIsOpen(false);
  return (
    <ConfirmDialog
      isOpen={isOpen}
      level={levels.lowPower}
      width={460}
      height={300}
      titleIcon={<Icon of={Leaf} size={30} />}
      title={t("common.lowPowerPrompt.title")}
      content={t("common.lowPowerPrompt.content")}
      cancelText={t("common.later")}
      confirmText={t(switching.isRunning ? "common.lowPowerPrompt.switching" : "common.confirm")}
      confirmLoading={switching.isRunning}
      confirmMoves
      onCancel={later}
      onConfirm={() => switching.run()}
      onClose={later}
    />
  );
}

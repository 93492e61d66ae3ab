import Leaf from "lucide-react-native/icons/leaf";
import { useEffect, useState } from "react";

import { abilitiesOf } from "@/core/abilities";
import { useFlow } from "@/core/flow";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { levels } from "@/core/overlays/levels";
import { toastApi } from "@/core/overlays/toastApi";
import { Icon } from "@/core/views/Icon";
import { robotNow, useRobotStore, useWebSocket } from "@/robot-link";
import { type Moves, pushes } from "@/robot-link/robotApi";
import { type TextKey, useTranslation } from "@/texts";

import { takeRobot } from "../hand/takeRobot";
import { useStops } from "../stop/stops";
import { requireStopSlider } from "../stop/requireStopSlider";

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

type Prompt = {
  guid?: string;
  /** How often the robot had been stopped when it sent the prompt. Undefined once the prompt was answered. */
  stops?: number;
};

/** Asks whether a robot with an almost empty battery may lie down, over whatever screen is open. */
export function LowPowerPromptReporter() {
  const { t } = useTranslation();
  const [prompt, setPrompt] = useState<Prompt>({});
  const stops = useStops(({ done }) => done);
  /** A stop also closes the prompt. */
  const isOpen = prompt.stops === stops;
  const close = () => setPrompt(({ guid }) => ({ guid }));
  useEffect(() => (isOpen ? requireStopSlider() : undefined), [isOpen]);

  useWebSocket({
    // Forgets an open prompt, since the robot may come back with a full battery. If not, the robot repeats the prompt.
    onClose: () => setPrompt((last) => (last.stops === undefined ? last : {})),
    onMessage: ({ title, guid, data }) => {
      if (title !== pushes.lowPowerPrompt || data.result !== "prompt" || !canLieDown()) return;
      // The robot repeats a prompt with the same guid.
      setPrompt((last) => (guid && guid === last.guid ? last : { guid, stops }));
    },
  });

  const switching = useFlow(async (step) => {
    const { robot, isStopped } = await step(takeRobot(step, { outlivesHold: true }));
    const outcome = await step(enterLowPower(robot));
    // A stop has already told the user what happened to the robot.
    if (await step(isStopped())) return;
    if (outcome !== "common.lowPowerPrompt.success") return toastApi.error(t(outcome));
    close();
    toastApi.success(t(outcome));
  });

  const isWalking = useRobotStore(({ robot }) => robot.robotStatus === "Walk");
  // Another tablet may have made the robot lie down, for example to charge it. A robot that still needs to lie down
  // repeats the prompt.
  if (isOpen && !isWalking && !switching.isRunning) setPrompt({});

  const later = () => switching.isRunning || close();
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

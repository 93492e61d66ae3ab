import Leaf from "lucide-react-native/icons/leaf";
import { useEffect, useState } from "react";

import { abilitiesOf } from "@/core/abilities";
import { useFlow } from "@/core/flow";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { levels } from "@/core/overlays/levels";
import { toastApi } from "@/core/overlays/toastApi";
import { Icon } from "@/core/views/Icon";
import { robotNow, useWebSocket } from "@/robot-link";
import { type Moves, pushes } from "@/robot-link/robotApi";
import { type TextKey, useTranslation } from "@/texts";

import { takeRobot } from "../hand/takeRobot";
import { useStops } from "../stop/stops";
import { needStop } from "../stop/needStop";

const outcomes = new Map<unknown, TextKey>([
  ["success", "common.lowPowerPrompt.success"],
  ["fail_invalid_mode", "common.lowPowerPrompt.invalidMode"],
  ["fail_no_joy_button_map", "common.lowPowerPrompt.mappingMissing"],
  ["fail_timeout", "common.lowPowerPrompt.timeout"],
]);

/** Lays the robot down. Gives back what there is to tell of it. */
const enterLowPower = (robot: Moves) =>
  robot.requestEnterLowPower().then(
    ({ data }) => outcomes.get(data.result) ?? "common.lowPowerPrompt.failed",
    () => "common.lowPowerPrompt.requestFailed" as const,
  );

/** Only from walking. */
function canLieDown() {
  const { accid, robotStatus } = robotNow();
  return abilitiesOf(accid).hasLowPowerMode && robotStatus === "Walk";
}

type Prompt = {
  guid?: string;
  /** How often the robot had been stopped when it asked; absent once it is answered. */
  stops?: number;
};

/** Asks, over whatever screen is open, whether a robot with an almost empty battery may lie down. */
export function LowPowerPromptReporter() {
  const { t } = useTranslation();
  const [prompt, setPrompt] = useState<Prompt>({});
  const stops = useStops(({ done }) => done);
  /** A robot that was stopped meanwhile lies down no more. */
  const isOpen = prompt.stops === stops;
  const close = () => setPrompt(({ guid }) => ({ guid }));
  useEffect(() => (isOpen ? needStop() : undefined), [isOpen]);

  useWebSocket({
    // It may come back with another battery, and repeats what it still asks.
    onClose: () => setPrompt((last) => (last.stops === undefined ? last : {})),
    onMessage: ({ title, guid, data }) => {
      if (title !== pushes.lowPowerPrompt || data.result !== "prompt" || !canLieDown()) return;
      // The robot repeats a prompt under its guid.
      setPrompt((last) => (guid && guid === last.guid ? last : { guid, stops }));
    },
  });

  const switching = useFlow(async (step) => {
    const { robot, isStopped } = await step(takeRobot(step, { isFollowed: true }));
    const outcome = await step(enterLowPower(robot));
    // Then the stop has told what became of the robot.
    if (await step(isStopped())) return;
    if (outcome !== "common.lowPowerPrompt.success") return toastApi.error(t(outcome));
    close();
    toastApi.success(t(outcome));
  });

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

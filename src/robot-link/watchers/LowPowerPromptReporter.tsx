import Leaf from "lucide-react-native/icons/leaf";
import { useState } from "react";

import { abilitiesOf } from "@/core/abilities";
import { useFlow } from "@/core/flow";
import { Icon } from "@/core/views/Icon";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { levels } from "@/core/overlays/levels";
import { toastApi } from "@/core/overlays/toastApi";
import { type TextKey, useTranslation } from "@/texts";

import { robotApi } from "../link";
import { pushes } from "../robotApi";
import { useRobotStore } from "../useRobotStore";
import { useWebSocket } from "../useWebSocket";

const refusals = new Map<unknown, TextKey>([
  ["fail_invalid_mode", "common.lowPowerPrompt.invalidMode"],
  ["fail_no_joy_button_map", "common.lowPowerPrompt.mappingMissing"],
  ["fail_timeout", "common.lowPowerPrompt.timeout"],
]);

/** Only from walking. */
function canLieDown() {
  const { accid, robotStatus } = useRobotStore.getState().robot;
  return abilitiesOf(accid).hasLowPowerMode && robotStatus === "Walk";
}

/** Asks, over whatever screen is open, whether a robot with an almost empty battery may lie down. */
export function LowPowerPromptReporter() {
  const { t } = useTranslation();
  const [prompt, setPrompt] = useState<{ guid?: string; isOpen: boolean }>({ isOpen: false });
  const close = () => setPrompt(({ guid }) => ({ guid, isOpen: false }));

  useWebSocket({
    onMessage: ({ title, guid, data }) => {
      if (title !== pushes.lowPowerPrompt || data.result !== "prompt" || !canLieDown()) return;
      // The robot repeats a prompt under its guid.
      setPrompt((last) => (guid && guid === last.guid ? last : { guid, isOpen: true }));
    },
  });

  const switching = useFlow(async (step) => {
    try {
      const { result } = (await step(robotApi.requestEnterLowPower())).data;
      if (result !== "success") return toastApi.error(t(refusals.get(result) ?? "common.lowPowerPrompt.failed"));
      close();
      toastApi.success(t("common.lowPowerPrompt.success"));
    } catch {
      toastApi.error(t("common.lowPowerPrompt.requestFailed"));
    }
  });

  const later = () => switching.isRunning || close();
  return (
    <ConfirmDialog
      isOpen={prompt.isOpen}
      level={levels.lowPower}
      width={460}
      height={300}
      titleIcon={<Icon of={Leaf} size={30} />}
      title={t("common.lowPowerPrompt.title")}
      content={t("common.lowPowerPrompt.content")}
      cancelText={t("common.lowPowerPrompt.later")}
      confirmText={t(switching.isRunning ? "common.lowPowerPrompt.switching" : "common.confirm")}
      confirmLoading={switching.isRunning}
      confirmMoves
      onCancel={later}
      onConfirm={() => switching.run()}
      onClose={later}
    />
  );
}

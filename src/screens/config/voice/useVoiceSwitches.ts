import { useState } from "react";

import { type Step, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { robotApi, robotNow } from "@/robot-link";
import { i18n } from "@/texts";

type Setting = "enabled" | "command";
type Switches = Record<Setting, boolean>;

const texts = {
  enabled: {
    on: "config.voice.voiceEnabledOn",
    off: "config.voice.voiceEnabledOff",
    notOn: "config.voice.voiceEnableOnFailed",
    notOff: "config.voice.voiceEnableOffFailed",
  },
  command: {
    on: "config.voice.commandOn",
    off: "config.voice.commandOff",
    notOn: "config.voice.commandOnFailed",
    notOff: "config.voice.commandOffFailed",
  },
} as const;

export type VoiceSwitches = ReturnType<typeof useVoiceSwitches>;

/** The switches for voice interaction and for continuous commands. */
export function useVoiceSwitches() {
  const [switches, setSwitches] = useState<Switches>({ enabled: false, command: false });

  /**
   * Reads both switches from the robot. Resolves to false if this has failed. A poll passes its timeout as `pollMs`.
   * The user is not told if a poll fails.
   */
  async function load(step: Step, pollMs?: number) {
    try {
      const { data } = await step(robotApi.boundTo(step).requestVoiceConfig(pollMs));
      const { enabled, command } = data.agent_response?.data ?? {};
      setSwitches((now) => ({
        enabled: typeof enabled === "boolean" ? enabled : now.enabled,
        command: typeof command === "boolean" ? command : now.command,
      }));
      return true;
    } catch (error) {
      if (!robotNow().isConnected) return false;
      console.warn("[config] fetch voice config failed", error);
      if (!pollMs) toastApi.error(i18n.t("config.voice.fetchConfigFailed"));
      return false;
    }
  }

  async function change(step: Step, setting: Setting, isWanted: boolean) {
    const { [isWanted ? "on" : "off"]: done, [isWanted ? "notOn" : "notOff"]: failed } = texts[setting];
    const command = setting === "enabled" ? robotApi.requestVoiceEnabled : robotApi.requestVoiceCommand;
    try {
      const { data } = await step(command(isWanted));
      setSwitches((now) => ({ ...now, [setting]: !!data.enabled }));
      if (data.enabled !== isWanted) return toastApi.error(i18n.t(failed));
    } catch (error) {
      console.warn(`[config] set voice ${setting} failed`, error);
      return toastApi.error(i18n.t(failed));
    }
    toastApi.success(i18n.t(done));
    // The switch for continuous commands is visible from now on, so its state is read.
    if (setting === "enabled" && isWanted) await step(load(step));
  }
  const enabling = useFlow((step, isWanted: boolean) => change(step, "enabled", isWanted));
  const commanding = useFlow((step, isWanted: boolean) => change(step, "command", isWanted));

  return {
    load,
    enabled: { value: switches.enabled, disabled: enabling.isRunning, onValueChange: enabling.run },
    command: { value: switches.command, disabled: commanding.isRunning, onValueChange: commanding.run },
  };
}

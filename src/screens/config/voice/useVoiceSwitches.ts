import { useRef, useState } from "react";

import { type Step, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { robotApi, robotNow } from "@/robot-link";
import { i18n } from "@/texts";

import { stateAfter } from "../parts/stateAfter";

type Setting = "enabled" | "command";
type Switches = Partial<Record<Setting, boolean>>;
type Api = ReturnType<typeof robotApi.boundTo>;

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

const isLinked = () => robotNow().isConnected;

export type VoiceSwitches = ReturnType<typeof useVoiceSwitches>;

/**
 * The switches for voice interaction and for continuous commands. `onUnknown` is called if it is unclear whether the
 * robot has made a change.
 */
export function useVoiceSwitches(onUnknown: () => void) {
  const [switches, setSwitches] = useState<Switches>({});
  /** Counts the changes and their answers. A state that was requested before one of them is outdated. */
  const changes = useRef({ enabled: 0, command: 0 });

  async function read(api: Api, timeoutMs?: number) {
    const before = { ...changes.current };
    const { data } = await api.requestVoiceConfig(timeoutMs);
    const fresh: Switches = {};
    for (const setting of ["enabled", "command"] as const) {
      const isOn = data.agent_response?.data?.[setting];
      if (typeof isOn === "boolean" && changes.current[setting] === before[setting]) fresh[setting] = isOn;
    }
    setSwitches((last) => ({ ...last, ...fresh }));
    return fresh;
  }

  /**
   * Resolves with whether the settings could be read. `pollMs` is the timeout of a poll: its failure is only logged.
   */
  async function load(api: Api, pollMs?: number) {
    try {
      await read(api, pollMs);
      return true;
    } catch (error) {
      if (isLinked()) console.warn("[config] fetch voice config failed", error);
      if (isLinked() && !pollMs) toastApi.error(i18n.t("config.voice.fetchConfigFailed"));
      return false;
    }
  }

  async function change(step: Step, setting: Setting, isOn: boolean) {
    const { [isOn ? "on" : "off"]: done, [isOn ? "notOn" : "notOff"]: failed } = texts[setting];
    if (!isLinked()) return toastApi.error(i18n.t(failed));
    const api = robotApi.boundTo(step);
    const command = setting === "enabled" ? api.requestVoiceEnabled : api.requestVoiceCommand;
    const ask = () => read(api).then((told) => told[setting]);
    changes.current[setting]++;
    // If the answer contains no state, the robot is asked for it.
    const answer = command(isOn).then(({ data }) => (typeof data.enabled === "boolean" ? data.enabled : ask()));
    const now = await step(stateAfter(`set voice ${setting}`, answer, ask));
    changes.current[setting]++;
    if (now === undefined) onUnknown();
    else setSwitches((last) => ({ ...last, [setting]: now }));
    if (now !== isOn) return toastApi.error(i18n.t(failed));
    toastApi.success(i18n.t(done));
    // The switch for continuous commands is visible from now on, so its state is read.
    if (setting === "enabled" && isOn) await step(load(api));
  }
  const enabling = useFlow((step, isOn: boolean) => change(step, "enabled", isOn));
  const commanding = useFlow((step, isOn: boolean) => change(step, "command", isOn));

  return {
    load,
    enabled: { value: !!switches.enabled, disabled: enabling.isRunning, onValueChange: enabling.run },
    command: { value: !!switches.command, disabled: commanding.isRunning, onValueChange: commanding.run },
  };
}

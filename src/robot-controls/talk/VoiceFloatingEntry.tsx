import { use } from "react";

import { InFrontContext } from "@/core/overlays/covered";
import { useVoiceQuickEntryStore } from "@/core/useVoiceQuickEntryStore";

import { TalkButton } from "./TalkButton";
import { type Place, useFloatingPlace } from "./useFloatingPlace";
import { useVoiceEnabled } from "./useVoiceEnabled";

type VoiceFloatingEntryProps = {
  visible?: boolean;
  /** Its place at first, from the lower right corner, in design pixels. */
  right?: number;
  bottom?: number;
  /** Where it opens, if not there. */
  opened?: Place;
};

/** Floats over a screen, to talk to the robot through the tablet: for a robot that talks, and users who want it. */
export function VoiceFloatingEntry({ visible = true, right = 48, bottom = 48, opened }: VoiceFloatingEntryProps) {
  const isWanted = useVoiceQuickEntryStore(({ enabled, _hasHydrated }) => enabled && _hasHydrated);
  const isShown = use(InFrontContext) && visible && isWanted;
  const isEnabled = useVoiceEnabled(isShown);
  const floating = useFloatingPlace({ right, bottom }, opened);
  return isShown && isEnabled && <TalkButton {...floating} />;
}

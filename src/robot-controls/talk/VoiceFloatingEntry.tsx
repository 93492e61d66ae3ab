import { use } from "react";

import { InFrontContext } from "@/core/overlays/covered";
import { useVoiceQuickEntryStore } from "@/core/useVoiceQuickEntryStore";

import { TalkButton } from "./TalkButton";
import { type Place, useFloatingPlace } from "./useFloatingPlace";
import { useVoiceEnabled } from "./useVoiceEnabled";

type VoiceFloatingEntryProps = {
  visible?: boolean;
  /** The initial distance from the lower edge, in design pixels. */
  bottom?: number;
  /** The initial place of the open button. By default, this is the place of the closed one. */
  opened?: Place;
};

/**
 * A floating button to talk to the robot through the tablet. It is visible if the robot's voice is on and the user
 * wants the button.
 */
export function VoiceFloatingEntry({ visible = true, bottom = 48, opened }: VoiceFloatingEntryProps) {
  const isWanted = useVoiceQuickEntryStore(({ enabled, _hasHydrated }) => enabled && _hasHydrated);
  const isShown = use(InFrontContext) && visible && isWanted;
  const isEnabled = useVoiceEnabled(isShown);
  const floating = useFloatingPlace({ right: 48, bottom }, opened);
  return isShown && isEnabled && <TalkButton {...floating} />;
}

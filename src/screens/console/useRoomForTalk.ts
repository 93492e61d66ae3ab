import { useDesignScale } from "@/core/design/useDesignScale";
import { useVoiceQuickEntryStore } from "@/core/useVoiceQuickEntryStore";
import { useRobotAbilities } from "@/robot-link";

/** Keeps the end of a row of buttons free for the one to talk with, which floats there and opens below. */
export function useRoomForTalk() {
  const { hasVoice } = useRobotAbilities();
  const isWanted = useVoiceQuickEntryStore(({ enabled }) => enabled);
  const { scaledWidth } = useDesignScale();
  return hasVoice && isWanted && { marginRight: scaledWidth(120) };
}

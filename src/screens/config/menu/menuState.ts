type VoiceEntry = "configuration" | "knowledge";
type Entry = "voice" | "vision" | "light" | "calibration" | "joystick" | "cleverHand";
export type MenuKey = VoiceEntry | Entry;

export type MenuState = {
  entry: Entry;
  /** Shown whenever `entry` is "voice", even while the group is folded. */
  voiceEntry: VoiceEntry;
  isVoiceOpen: boolean;
};

export const initialMenu: MenuState = { entry: "voice", voiceEntry: "configuration", isVoiceOpen: true };

/**
 * Handles a press on a row. The heading of the voice group folds and unfolds the group, and shows the panel that was
 * previously selected in the group.
 */
export function pressMenuRow(menu: MenuState, key: MenuKey): MenuState {
  switch (key) {
    case "voice":
      return { ...menu, entry: "voice", isVoiceOpen: menu.entry !== "voice" || !menu.isVoiceOpen };
    case "configuration":
    case "knowledge":
      return { ...menu, entry: "voice", voiceEntry: key };
    default:
      return { ...menu, entry: key, isVoiceOpen: false };
  }
}

/** The row whose panel is shown. */
export const shownKeyOf = ({ entry, voiceEntry }: MenuState) => (entry === "voice" ? voiceEntry : entry);

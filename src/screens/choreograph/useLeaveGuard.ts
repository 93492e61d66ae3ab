import { useIsFocused } from "expo-router";
import { useStore } from "zustand";

import { goBack } from "@/core/goBack";
import type { Confirm } from "@/core/overlays/useConfirm";
import { useOnBack } from "@/core/useOnBack";
import { i18n, hasLongWords } from "@/texts";

import type { Editor } from "./createEditor";

/**
 * Returns a function that leaves the editor. If there are unsaved changes, this function asks the user first. So does
 * the tablet's back button.
 */
export function useLeaveGuard({ tracks, discard }: Editor, confirm: Confirm) {
  const isFocused = useIsFocused();
  const isUnsaved = useStore(tracks.store, tracks.hasUnsavedChanges);
  async function leave() {
    if (isUnsaved && !(await confirm(leaving()))) return;
    discard();
    goBack();
  }
  useOnBack(isFocused && isUnsaved, () => void leave());
  return leave;
}

const leaving = () => ({
  title: i18n.t("choreograph.leaveConfirm.title"),
  content: i18n.t("choreograph.leaveConfirm.message"),
  cancelText: i18n.t("choreograph.leaveConfirm.stay"),
  confirmText: i18n.t("choreograph.leaveConfirm.leave"),
  cancelsOnBack: true,
  width: hasLongWords() ? 450 : 380,
  height: hasLongWords() ? 310 : 280,
});

import { useEffect, useState } from "react";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import type { Confirm } from "@/core/overlays/useConfirm";
import { askToReadAudio } from "@/platform/askToReadAudio";
import { mediaLibrary } from "@/platform/mediaLibrary";
import { i18n } from "@/texts";

import { loadImportedMusic, useImportedMusic } from "./importedMusic";
import { importMusicFromFileManager } from "./importMusic";

/** The user's songs, and the two ways to add more: from the device's music collection, or from its files. */
export function useMusicImport(userId: string, confirm: Confirm) {
  const songs = useImportedMusic((lists) => lists[userId]) ?? [];
  useEffect(() => {
    if (userId) loadImportedMusic(userId).catch((error) => console.warn("[importedMusicCache] not loaded", error));
  }, [userId]);

  const [isOpen, setIsOpen] = useState(false);
  const opening = useFlow(async (step) => {
    const isAllowed = await step(mediaLibrary.askPermission("audio").catch(() => false));
    if (isAllowed) setIsOpen(true);
    else toastApi.error(i18n.t("choreograph.importMusic.permissionDenied"));
  });
  const picking = useFlow(async (step) => {
    if (await step(askToReadAudio(rationale()))) void importMusicFromFileManager();
    else void confirm(refused());
  });
  return {
    songs,
    isOpen,
    open: () => opening.run(),
    close: () => setIsOpen(false),
    pickFromFiles() {
      setIsOpen(false);
      picking.run();
    },
  };
}

const refused = () => ({
  title: i18n.t("choreograph.permission.storageTitle"),
  content: i18n.t("choreograph.permission.storageMessage"),
  showCancel: false,
  confirmText: i18n.t("choreograph.permission.ok"),
});

const rationale = () => ({
  title: i18n.t("choreograph.permission.audioTitle"),
  message: i18n.t("choreograph.permission.audioMessage"),
  buttonNeutral: i18n.t("common.later"),
  buttonNegative: i18n.t("choreograph.permission.deny"),
  buttonPositive: i18n.t("choreograph.permission.allow"),
});

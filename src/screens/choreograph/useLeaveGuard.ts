import { useIsFocused } from "expo-router";
import { useEffect, useEffectEvent } from "react";
import { useStore } from "zustand";

import { goBack } from "@/core/goBack";
import { onBack } from "@/platform/onBack";

import type { Tracks } from "./tracks/createTracks";

/** Gives back the way out of the editor; with unexported edits it asks first, as the back button then does. */
export function useLeaveGuard(tracks: Tracks, ask: () => void) {
  const isFocused = useIsFocused();
  const isUnsaved = useStore(tracks.store, tracks.hasUnsavedChanges);
  const handleBack = useEffectEvent(ask);
  useEffect(() => (isFocused && isUnsaved ? onBack(() => handleBack()) : undefined), [isFocused, isUnsaved]);
  return () => (isUnsaved ? ask() : goBack());
}

import { useEffect, useEffectEvent, useState } from "react";
import { useStore } from "zustand";

import { useOnHidden } from "@/core/useOnHidden";
import { createMedia } from "@/platform/media";

import { createFilm } from "./createFilm";

type Source = {
  address: string;
  /** When it was told. */
  toldAt: number;
  /** It leads nowhere any longer: the server is asked for another. */
  onBroken: () => void;
};

export function useFilm({ address, toldAt, onBroken }: Source) {
  const [player] = useState(createMedia);
  const [film] = useState(() => createFilm(player));
  const state = useStore(film.store);
  const handleBroken = useEffectEvent(onBroken);
  useEffect(() => film.watch(() => handleBroken()), [film]);
  useEffect(() => film.show(address), [film, address, toldAt]);
  useOnHidden(film.pause);
  // After all that uses it.
  useEffect(() => film.release, [film]);
  return { player, film, ...state };
}

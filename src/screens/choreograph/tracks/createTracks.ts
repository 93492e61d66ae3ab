import { v4 as newId } from "uuid";
import { createStore } from "zustand/vanilla";

import {
  type ActionTrackItem,
  audioSegmentsOf,
  computeHalfSegmentInsertIndex,
  endOf,
  getActionSeconds,
  getMusicClipLengthSeconds,
  getMusicClipStartSeconds,
  type MusicItem,
} from "./track";

type Lists = { music: MusicItem[]; actions: ActionTrackItem[] };
export type Selection = { track: keyof Lists; id: string };

export type TracksState = Lists & {
  selected?: Selection;
  /** As they were stored last: what is different has not been exported. */
  stored: Lists;
  /** The stored work that lies on the tracks: it is exported under its name again. */
  work?: string;
  /** When that was changed last, as the cloud tells it; nothing once it is being replaced. */
  workModified?: unknown;
};

/** A cut leaves no splinters. */
const SHORTEST = 0.1;

const insert = <Item>(items: Item[], at: number, ...added: Item[]) => [
  ...items.slice(0, at),
  ...added,
  ...items.slice(at),
];

/** The document of the editor: music and actions, each laid end to end. Times are seconds on the timeline. */
export function createTracks() {
  const empty: Lists = { music: [], actions: [] };
  const store = createStore<TracksState>(() => ({ ...empty, stored: empty }));
  const { getState: get, setState: set } = store;
  const isEmpty = () => get().music.length + get().actions.length === 0;
  function hasUnsavedChanges() {
    const { music, actions, stored } = get();
    return !isEmpty() && (music !== stored.music || actions !== stored.actions);
  }

  function change<Track extends keyof Lists>(track: Track, id: string, fields: Partial<Lists[Track][number]>) {
    const { [track]: items, stored } = get();
    if (!items.some((item) => item.id === id)) return;
    const changed = items.map((item) => (item.id === id ? { ...item, ...fields } : item));
    set({ [track]: changed, stored: stored[track] === items ? { ...stored, [track]: changed } : stored });
  }

  return {
    store,
    insertMusic(item: MusicItem, time: number) {
      const { music } = get();
      set({ music: insert(music, computeHalfSegmentInsertIndex(music.map(getMusicClipLengthSeconds), time), item) });
    },
    insertActions(items: ActionTrackItem[], time: number) {
      const { actions } = get();
      set({ actions: insert(actions, computeHalfSegmentInsertIndex(actions.map(getActionSeconds), time), ...items) });
    },
    select: (selected?: Selection) => set({ selected }),

    /** Cuts the music at that time in two, whichever clip is selected, and selects the right half. */
    cut(time: number) {
      const { music } = get();
      const segments = audioSegmentsOf(music);
      if (time >= endOf(segments)) return;
      const segment = segments.find(({ startTime, duration }) => time < startTime + duration);
      if (!segment) return;
      const { item, startTime, duration } = segment;
      const offset = time - startTime;
      if (offset <= SHORTEST || offset >= duration - SHORTEST) return;
      const clipStart = getMusicClipStartSeconds(item);
      const point = clipStart + offset;
      const left = { ...item, id: newId(), duration: offset, clipStart, clipEnd: point };
      const clipEnd = item.clipEnd ?? clipStart + duration;
      const right = { ...item, id: newId(), duration: duration - offset, clipStart: point, clipEnd };
      const halves = music.flatMap((other) => (other === item ? [left, right] : [other]));
      set({ music: halves, selected: { track: "music", id: right.id } });
    },
    removeSelected() {
      const { selected, music, actions } = get();
      const stays = ({ id }: { id: string }) => id !== selected?.id;
      if (selected?.track === "music") set({ music: music.filter(stays) });
      if (selected?.track === "actions") set({ actions: actions.filter(stays) });
      set({ selected: undefined });
    },
    /** An imported file is gone. */
    removeFile(uri: string) {
      const { music } = get();
      if (music.some((item) => item.uri === uri)) set({ music: music.filter((item) => item.uri !== uri) });
    },

    /** What was found out about a clip, such as its length or its new address, is no edit. */
    changeMusic: (id: string, fields: Partial<MusicItem>) => change("music", id, fields),
    changeAction: (id: string, fields: Partial<ActionTrackItem>) => change("actions", id, fields),

    /** What the user has laid there meanwhile comes behind it; together, they are no longer that work. */
    reopen(work: string, lists: Lists, workModified?: unknown) {
      const added = hasUnsavedChanges() && get();
      set({ ...lists, stored: lists, work, workModified, selected: undefined });
      if (!added) return;
      set({ music: [...lists.music, ...added.music], actions: [...lists.actions, ...added.actions], work: undefined });
    },
    forgetWork: () => set({ work: undefined }),
    markStored() {
      const { music, actions } = get();
      set({ stored: { music, actions } });
    },
    isEmpty,
    hasUnsavedChanges,
  };
}

export type Tracks = ReturnType<typeof createTracks>;

import { v4 as newId } from "uuid";
import { createStore } from "zustand/vanilla";

import {
  type ActionTrackItem,
  audioSegmentsOf,
  computeHalfSegmentInsertIndex,
  getActionSeconds,
  getMusicClipLengthSeconds,
  getMusicClipStartSeconds,
  type MusicItem,
  type TrackLists,
} from "./track";

export type Selection = { track: keyof TrackLists; id: string };

export type TracksState = TrackLists & {
  selected?: Selection;
  /** The tracks as they were stored most recently. Any difference is an unsaved change. */
  stored: TrackLists;
  /** The stored work that is on the tracks. An export may replace this work without asking. */
  work?: { name: string; robotType: string };
  /** True after a dance was added to the stored work: the user may want to export the result under another name. */
  isRenamable?: boolean;
};

/** In seconds. A cut must not leave a clip that is shorter than this. */
const SHORTEST_CLIP = 0.1;

const insert = <Item>(items: Item[], at: number, ...added: Item[]) => [
  ...items.slice(0, at),
  ...added,
  ...items.slice(at),
];

/** The content of the editor: songs and actions, each without gaps. Times are in seconds on the timeline. */
export function createTracks() {
  const empty: TrackLists = { music: [], actions: [] };
  const store = createStore<TracksState>(() => ({ ...empty, stored: empty }));
  const { getState: get, setState: set } = store;
  function hasUnsavedChanges() {
    const { music, actions, stored } = get();
    const isEmpty = music.length + actions.length === 0;
    return !isEmpty && (music !== stored.music || actions !== stored.actions);
  }

  function correct<Track extends keyof TrackLists>(
    track: Track,
    id: string,
    fields: Partial<TrackLists[Track][number]>,
  ) {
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

    /** Cuts the song at this time into two, no matter which clip is selected, and selects the right half. */
    cut(time: number) {
      const { music } = get();
      const segment = audioSegmentsOf(music).find(({ startTime, duration }) => time < startTime + duration);
      if (!segment) return;
      const { item, startTime, duration } = segment;
      const offset = time - startTime;
      if (offset <= SHORTEST_CLIP || offset >= duration - SHORTEST_CLIP) return;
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
    /** Removes the clips of an imported song whose file was deleted. */
    removeFile(uri: string) {
      const { music } = get();
      if (music.some((item) => item.uri === uri)) set({ music: music.filter((item) => item.uri !== uri) });
    },

    /** Corrects a song, for example its measured length or its new address. Corrections do not count as edits. */
    correctMusic: (id: string, fields: Partial<MusicItem>) => correct("music", id, fields),
    correctAction: (id: string, fields: Partial<ActionTrackItem>) => correct("actions", id, fields),

    /** Replaces everything with a stored work. */
    reopen: (work: TracksState["work"], lists: TrackLists) =>
      set({ ...lists, stored: lists, work, isRenamable: false, selected: undefined }),
    offerNewName: () => set({ isRenamable: true }),
    markStored() {
      const { music, actions } = get();
      set({ stored: { music, actions } });
    },
    hasUnsavedChanges,
  };
}

export type Tracks = ReturnType<typeof createTracks>;

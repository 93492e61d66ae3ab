import { v4 as newId } from "uuid";

import { readIsOnline } from "@/content/lists/useNetworkStatus";
import { ownerNow } from "@/content/ownerNow";
import { robotFiles } from "@/content/robot-files/robotFiles";
import { type DanceItem, normalizeHubDanceType } from "@/content/works/DanceItem";
import { formatDuration, parseMmSs } from "@/content/works/durations";
import { probeVideoDurationSeconds } from "@/content/works/measureVideo";
import { SOURCE_MATERIAL_FILE } from "@/content/works/sourceMaterial";
import {
  fetchDanceActionNames,
  fetchParsedSourceMaterial,
  getMergedItemFileUrl,
  type MergedItem,
  resolveChoreographHydrateItem,
} from "@/content/works/storedWork";
import type { Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useFlows } from "@/core/useFlows";
import { i18n, type TextKey } from "@/texts";

import type { Editor } from "../createEditor";
import type { Material } from "../drag/useMaterialDrag";
import { storedVideosOf } from "./storedVideosOf";
import { type ActionTrackItem, actionSegmentsOf, trackSeconds, getActionSeconds, type MusicItem } from "./track";

type DanceOrigin = "official" | "mine";

const MAX_TRACK_SECONDS = 300;
const refuse = (key: TextKey) => toastApi.error(i18n.t(key));

/**
 * Adds material to the tracks, at the position that the playhead has when the material is ready. Material that is not
 * ready when the editor closes is not added.
 */
export function useAddMaterial({ tracks, playback }: Editor) {
  const run = useFlows();

  function hasRoomFor(seconds: number) {
    const hasRoom =
      seconds <= 0 || trackSeconds(actionSegmentsOf(tracks.store.getState().actions)) + seconds <= MAX_TRACK_SECONDS;
    if (!hasRoom) refuse("choreograph.playback.videoTrackMaxDuration");
    return hasRoom;
  }
  function insert(items: ActionTrackItem[]) {
    if (!hasRoomFor(items.reduce((sum, item) => sum + getActionSeconds(item), 0))) return;
    playback.pause();
    tracks.insertActions(items, playback.store.getState().time);
  }

  const addMusic = (item: MusicItem) =>
    run(async (step) => {
      const length = await step(probeVideoDurationSeconds(item.uri, step.signal));
      if (!length) return refuse("choreograph.audio.durationUnrecognized");
      const { sourceDuration = length, duration = length } = item;
      const placed = { ...item, id: newId(), clipStart: 0, clipEnd: undefined, sourceDuration, duration };
      playback.pause();
      tracks.insertMusic(placed, playback.store.getState().time);
    });

  async function addAction(action: DanceItem) {
    if (parseMmSs(action.duration) === 0) return refuse("choreograph.playback.officialDurationMissing");
    const { title, motionNameCn, duration, videoUri, thumbnailUri } = action;
    const { robotType } = ownerNow();
    insert([
      {
        id: newId(),
        title,
        motionNameCn,
        duration,
        videoUri,
        thumbnailUri,
        type: "mp4",
        material: { kind: "action", origin: "official" },
        origin: { robotType, library: "motions", name: title },
      },
    ]);
  }

  /** A stored dance is added as separate videos, so that each one can be moved and removed. */
  const addDance = (dance: DanceItem, from: DanceOrigin) =>
    run(async (step) => {
      playback.pause();
      tracks.offerNewName();
      const name = (dance.rc_mapping ?? dance.title).trim();
      const { robotType } = ownerNow();
      const stored = await step(findStored(step, name, from));
      const isImitation = from === "mine" && dance.hubDanceType === "video_imitation";
      if (isImitation && !(await step(copyImitation(step, name, dance, stored)))) return;
      const common = { type: "dance", material: { kind: "dance", origin: from }, nameForActionList: name } as const;
      const videos = stored && (await step(singleVideos(step, stored, { robotType, work: name })));
      if (videos) return insert(videos.map((video) => ({ ...video, ...common })));

      // The description of a choreography could not be loaded. Without it, the app only has the name of the choreography,
      // which the robot does not know.
      const isChoreography = from === "mine" && !isImitation;
      const mayHaveDescription = !stored || getMergedItemFileUrl(stored, SOURCE_MATERIAL_FILE);
      if (isChoreography && mayHaveDescription && !dance.danceActionListFileUrl)
        return refuse("choreograph.hydrate.loadFailed");

      const item = await step(wholeOf(step, dance, from));
      const origin =
        from === "official" ? ({ robotType, library: "dances", name } as const) : { robotType, work: name };
      if (item) insert([{ ...item, ...common, id: newId(), title: name, origin }]);
    });

  return (material: Material) => {
    if (material.kind === "music") return addMusic(material.item);
    if (material.kind === "action") return addAction(material.item);
    return addDance(material.item, material.origin);
  };
}

/** The stored work with the videos of the dance. Undefined if there is none, or without internet. */
async function findStored({ signal }: Step, name: string, from: DanceOrigin) {
  // Without internet, for example in a robot's own Wi-Fi, requests may stay unanswered.
  if (!(await readIsOnline())) return undefined;
  const { robotType, userId } = ownerNow();
  const options = { signal, silent: true };
  const found = await resolveChoreographHydrateItem(robotType, name, userId, options).catch(() => undefined);
  // For an official dance, a work of the user that has the same name is ignored.
  const type = normalizeHubDanceType(found?.dance_type);
  return from === "official" && type && type !== "default_library" ? undefined : found;
}

/** The robot can only perform an imitation if it has this file. */
async function copyImitation(step: Step, name: string, { actionTxtUrl }: DanceItem, stored?: MergedItem) {
  // The address from the list may have expired.
  const address = (stored && getMergedItemFileUrl(stored, "action.txt")) ?? actionTxtUrl;
  if (!address) {
    refuse("choreograph.playback.videoImitationActionMissing");
    return false;
  }
  try {
    await step(robotFiles.copyActionTxtToLocalDanceLibrary(name, address, step));
    return true;
  } catch (error) {
    console.warn("[choreograph] sync video imitation action.txt failed", error);
    refuse("choreograph.playback.videoImitationSyncFailed");
    return false;
  }
}

/** The separate videos of a stored work. Undefined if they cannot be read. */
async function singleVideos(step: Step, stored: MergedItem, owner: { robotType: string; work: string }) {
  const material = await step(fetchParsedSourceMaterial(stored, step));
  if (!material?.video.length) return undefined;
  try {
    return await step(storedVideosOf({ stored, material, ...owner }, step));
  } catch (error) {
    console.warn("[choreograph] addDance from source_material failed", error);
    return undefined;
  }
}

/** The dance as a single item. */
async function wholeOf(step: Step, dance: DanceItem, from: DanceOrigin) {
  const { title: motionNameCn, videoUri, thumbnailUri, danceActionListFileUrl } = dance;
  const names =
    from === "mine" && danceActionListFileUrl ? await step(fetchDanceActionNames(danceActionListFileUrl)) : [];
  const libraryActionNames = names.length > 0 ? names : undefined;
  const item = { motionNameCn, videoUri, thumbnailUri, libraryActionNames };
  if (parseMmSs(dance.duration) > 0) return { ...item, duration: dance.duration };
  if (from === "official") return refuse("choreograph.playback.officialDurationMissing");
  const seconds = await step(probeVideoDurationSeconds(videoUri, step.signal));
  return { ...item, duration: formatDuration(seconds) || "--:--" };
}

import { useWindowDimensions } from "react-native";
import { v4 as newId } from "uuid";

import { useOwner } from "@/content/ownerNow";
import { withoutQuery } from "@/content/storedFiles";
import { probeVideoDurationSeconds } from "@/content/works/measureVideo";
import type { AudioEntry } from "@/content/works/sourceMaterial";
import {
  fetchParsedSourceMaterial,
  getMergedItemFileUrl,
  type MergedItem,
  resolveChoreographHydrateItem,
} from "@/content/works/storedWork";
import { type Step, useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useWhile } from "@/core/useWhile";
import { i18n, type TextIn } from "@/texts";

import type { Editor } from "../createEditor";
import { choreographPlaybackLog } from "../playback/playbackLog";
import { storedVideosOf } from "../tracks/storedVideosOf";
import { actionSegmentsOf, audioSegmentsOf, trackSeconds, type MusicItem, type TrackLists } from "../tracks/track";

type Word = TextIn<"choreograph.hydrate">;
const textOf = (word: Word) => i18n.t(`choreograph.hydrate.${word}`);

/** Opens a stored work on the tracks, as soon as the user and the robot type are known. */
export function useReopenedWork({ tracks, playback }: Editor, name: string) {
  const { robotType, userId } = useOwner();
  const { height } = useWindowDimensions();
  // The toast appears near the middle of the screen, where the user is waiting for the work.
  const place = { placement: "top", containerStyle: { top: height * 0.45 } } as const;

  const fail = (word: Word) => toastApi.error(textOf(word));
  const loading = useFlow(async (step) => {
    toastApi.loading(textOf("loading"), place);
    step.atEnd((ending) => ending === "stopped" && toastApi.close());
    try {
      const stored = await step(resolveChoreographHydrateItem(robotType, name, userId, step));
      if (!stored) return fail("notFound");
      const material = await step(fetchParsedSourceMaterial(stored, step));
      if (!material) return fail("missingMetadata");
      const origin = (file: string) => ({ robotType, work: name, file });
      const music = material.audio.map((entry) => musicOf(stored, entry, origin(String(entry.file))));
      const videos = await step(storedVideosOf({ stored, material, robotType, work: name }, step));
      if (videos.length === 0) return fail("noEditableVideo");
      const common = { type: "mp4", material: { kind: "dance", origin: "library" } } as const;
      const measured = {
        actions: videos.map((video) => ({ ...video, ...common })),
        music: await step(Promise.all(music.map((song) => measureSong(step, song)))),
      };
      playback.pause();
      playback.seek(0);
      tracks.reopen({ name, robotType }, measured);
      log(name, measured);
      toastApi.success(textOf("loadSuccess"), place);
    } catch (error) {
      console.error("[choreograph] the work can't be reopened", error);
      fail("loadFailed");
    }
  });

  // Unsaved changes are kept: the editor may have restored them, or a robot of another type may have connected since.
  const load = () => tracks.hasUnsavedChanges() || loading.run();
  useWhile(!!name && !!userId, { run: load, stop: loading.stop }, [name, robotType, userId].join());
}

function musicOf(stored: MergedItem, entry: AudioEntry, origin: MusicItem["origin"]): MusicItem {
  const file = String(entry.file);
  const uri = getMergedItemFileUrl(stored, file);
  if (!uri) throw new Error(`missing audio: ${file}`);
  const { timelineDurationSec: duration, clipStartSec, clipEndSec, sourceDurationSec } = entry;
  const clip = { clipStart: clipStartSec, clipEnd: clipEndSec, sourceDuration: sourceDurationSec };
  return { id: newId(), name: file, uri, duration, ...clip, origin };
}

async function measureSong({ signal }: Step, song: MusicItem): Promise<MusicItem> {
  const length = await probeVideoDurationSeconds(song.uri, signal);
  if (!length) return song;
  const clipStart = Math.max(0, song.clipStart ?? 0);
  const end = Math.min(song.clipEnd ?? length, length);
  // If the stored end is wrong, the song becomes a very short clip.
  const clipEnd = end > clipStart ? end : Math.min(clipStart + 0.01, length);
  const duration = Math.max(0, clipEnd - clipStart);
  return { ...song, clipStart, clipEnd, duration, sourceDuration: song.sourceDuration ?? length };
}

const sample = (uri: string) => withoutQuery(uri).slice(0, 72);

function log(danceName: string, { actions, music }: TrackLists) {
  const [videos, songs] = [actionSegmentsOf(actions), audioSegmentsOf(music)];
  const [actionTotalSec, musicTotalSec] = [trackSeconds(videos), trackSeconds(songs)];
  choreographPlaybackLog("hubHydrate", {
    danceName,
    actionTotalSec,
    musicTotalSec,
    master: actionTotalSec > musicTotalSec ? "video" : "audio",
    videoSegments: videos.map(({ item: { title, videoUri }, duration }) => ({
      title,
      durationSec: duration,
      uriSample: sample(videoUri),
    })),
    musicSegments: songs.map(({ item: { name, uri }, duration }) => ({
      name,
      clipSec: duration,
      uriSample: sample(uri),
    })),
  });
}

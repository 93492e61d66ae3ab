import { useWindowDimensions } from "react-native";
import { v4 as newId } from "uuid";

import { useOwner } from "@/content/ownerNow";
import { EXTENSION } from "@/content/robot-files/soundFiles";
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
import { trimmedText } from "@/core/fromOutside";
import { toastApi } from "@/core/overlays/toastApi";
import { useWhile } from "@/core/useWhile";
import { i18n, type TextIn } from "@/texts";

import type { Editor } from "../createEditor";
import { choreographPlaybackLog } from "../playback/playbackLog";
import { videosOf } from "../tracks/videosOf";
import { type ActionTrackItem, actionSegmentsOf, audioSegmentsOf, endOf, type MusicItem } from "../tracks/track";

type Word = TextIn<"choreograph.hydrate">;
const textOf = (word: Word) => i18n.t(`choreograph.hydrate.${word}`);

/** Opens a stored work on the tracks, as soon as the user and the robot type are known. */
export function useReopenedWork({ tracks, playback, noteAddition }: Editor, name: string) {
  const { robotType, userId } = useOwner();
  const { height } = useWindowDimensions();
  // Near the middle of the screen, where the user is waiting for the work.
  const place = { placement: "top", containerStyle: { top: height * 0.45 } } as const;

  const fail = (word: Word) => toastApi.error(textOf(word));
  const loading = useFlow(async (step, onEnd: () => void) => {
    step.atEnd(onEnd);
    // Called again when a robot of another type has connected. The tracks then lose their name. Otherwise, an export
    // would replace the new type's work with that name without asking.
    const isAgain = !tracks.isEmpty();
    tracks.forgetWork();
    toastApi.loading(textOf("loading"), place);
    step.atEnd((ending) => ending === "stopped" && toastApi.close());
    try {
      const stored = await step(resolveChoreographHydrateItem(robotType, name, userId, step));
      if (!stored) return fail("notFound");
      const material = await step(fetchParsedSourceMaterial(stored, step));
      if (!material) return fail("missingMetadata");
      const origin = (file: string) => ({ robotType, work: name, file });
      const music = material.audio.map((entry) => musicOf(stored, entry, origin(String(entry.file))));
      const videos = await step(videosOf({ stored, material, robotType, work: name }, step));
      if (videos.length === 0) return fail("noEditableVideo");
      const common = { type: "mp4", material: { kind: "dance", origin: "library" } } as const;
      const measured = {
        actions: videos.map((video) => ({ ...video, ...common })),
        music: await step(Promise.all(music.map((song) => measureSong(step, song)))),
      };
      // Edits that the user has made in the meantime are kept.
      if (isAgain && tracks.hasUnsavedChanges()) return toastApi.close();
      playback.pause();
      playback.seek(0);
      tracks.reopen(name, measured);
      log(name, measured);
      toastApi.success(textOf("loadSuccess"), place);
    } catch (error) {
      console.error("[choreograph] the work can't be reopened", error);
      fail("loadFailed");
    }
  });

  function load() {
    if (tracks.hasUnsavedChanges()) return tracks.forgetWork();
    // Saving waits for this: otherwise the clips that were added meanwhile would replace the whole work.
    void noteAddition(new Promise((resolve) => loading.run(resolve)));
  }
  useWhile(!!name && !!userId, { run: load, stop: loading.stop }, [name, robotType, userId].join());
}

function musicOf(stored: MergedItem, entry: AudioEntry, origin: MusicItem["origin"]): MusicItem {
  const file = String(entry.file);
  const uri = getMergedItemFileUrl(stored, file);
  if (!uri) throw new Error(`missing audio: ${file}`);
  const { timelineDurationSec: duration, clipStartSec, clipEndSec, sourceDurationSec } = entry;
  const clip = { clipStart: clipStartSec, clipEnd: clipEndSec, sourceDuration: sourceDurationSec };
  return { id: newId(), name: nameOf(file, entry.displayLabel), uri, duration, ...clip, origin };
}
/** The original name of the song. The name of the stored file may end in an additional number. */
function nameOf(file: string, displayLabel: unknown) {
  const label = trimmedText(displayLabel);
  return label ? label + (EXTENSION.exec(file)?.[0] ?? "") : file;
}

async function measureSong({ signal }: Step, song: MusicItem): Promise<MusicItem> {
  const length = await probeVideoDurationSeconds(song.uri, signal);
  if (!length) return song;
  const clipStart = Math.max(0, song.clipStart ?? 0);
  const end = Math.min(song.clipEnd ?? length, length);
  const clipEnd = end > clipStart ? end : Math.min(clipStart + 0.01, length);
  const duration = Math.max(0, clipEnd - clipStart);
  return { ...song, clipStart, clipEnd, duration, sourceDuration: song.sourceDuration ?? length };
}

const sample = (uri: string) => withoutQuery(uri).slice(0, 72);

function log(danceName: string, { actions, music }: { actions: ActionTrackItem[]; music: MusicItem[] }) {
  const [videos, songs] = [actionSegmentsOf(actions), audioSegmentsOf(music)];
  const [actionTotalSec, musicTotalSec] = [endOf(videos), endOf(songs)];
  choreographPlaybackLog("hubHydrate", {
    ...{ danceName, actionTotalSec, musicTotalSec },
    master: actionTotalSec > musicTotalSec ? "video" : "audio",
    videoSegments: videos.map(({ item: { title, videoUri }, duration }) => ({
      ...{ title, durationSec: duration, uriSample: sample(videoUri) },
    })),
    musicSegments: songs.map(({ item: { name, uri }, duration }) => ({
      ...{ name, clipSec: duration, uriSample: sample(uri) },
    })),
  });
}

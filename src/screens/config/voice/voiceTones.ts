import aiden from "@/assets/config/voices/aiden.mp3";
import alek from "@/assets/config/voices/alek.mp3";
import andre from "@/assets/config/voices/andre.mp3";
import emilien from "@/assets/config/voices/emilien.mp3";
import ethan from "@/assets/config/voices/ethan.mp3";
import jennifer from "@/assets/config/voices/jennifer.mp3";
import katerina from "@/assets/config/voices/katerina.mp3";
import maia from "@/assets/config/voices/maia.mp3";
import mia from "@/assets/config/voices/mia.mp3";
import ryan from "@/assets/config/voices/ryan.mp3";
import serena from "@/assets/config/voices/serena.mp3";
import sohee from "@/assets/config/voices/sohee.mp3";
import type { ProductLine } from "@/core/robotTypes";

/** In its clip, each voice introduces itself. `npm run voices` generates the clips. */
const clips = { ethan, aiden, alek, andre, ryan, emilien, maia, jennifer, katerina, mia, serena, sohee };

/** `voice` is the name of the voice at the speech service. */
export type VoiceTone = { voice: string; key: keyof typeof clips; clip: number };

const tonesOf = (...voices: Capitalize<VoiceTone["key"]>[]) =>
  voices.map((voice): VoiceTone => {
    const key = voice.toLowerCase() as VoiceTone["key"];
    return { voice, key, clip: clips[key] };
  });

/** The first voice of each product line is its default. */
export const voiceTones: Record<ProductLine, VoiceTone[]> = {
  pemko: tonesOf("Ethan", "Aiden", "Alek", "Andre", "Ryan", "Emilien"),
  zefra: tonesOf("Maia", "Jennifer", "Katerina", "Mia", "Serena", "Sohee"),
};

const SHORT_LENGTH = 3;

/** The voices that a folded list shows: the default one, the current one, and the first of the others. */
export function foldedList(tones: VoiceTone[], current?: string) {
  const kept = tones.filter(({ voice }, i) => i === 0 || voice === current);
  const others = tones.filter((tone) => !kept.includes(tone)).slice(0, SHORT_LENGTH - kept.length);
  return tones.filter((tone) => kept.includes(tone) || others.includes(tone));
}

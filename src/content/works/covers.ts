import cheerLight from "@/assets/creation/cover-cheer-light.webp";
import cheerPemko from "@/assets/creation/cover-cheer-pemko.webp";
import cheerZefra from "@/assets/creation/cover-cheer-zefra.webp";
import danceLight from "@/assets/creation/cover-dance-light.webp";
import dancePemko from "@/assets/creation/cover-dance-pemko.webp";
import danceZefra from "@/assets/creation/cover-dance-zefra.webp";
import discoLight from "@/assets/creation/cover-disco-light.webp";
import discoPemko from "@/assets/creation/cover-disco-pemko.webp";
import discoZefra from "@/assets/creation/cover-disco-zefra.webp";
import grooveLight from "@/assets/creation/cover-groove-light.webp";
import groovePemko from "@/assets/creation/cover-groove-pemko.webp";
import grooveZefra from "@/assets/creation/cover-groove-zefra.webp";
import type { ProductLine } from "@/core/robotTypes";

const covers = [
  { light: danceLight, zefra: danceZefra, pemko: dancePemko },
  { light: grooveLight, zefra: grooveZefra, pemko: groovePemko },
  { light: discoLight, zefra: discoZefra, pemko: discoPemko },
  { light: cheerLight, zefra: cheerZefra, pemko: cheerPemko },
];

/** Chooses one of the pictures by the work's name, so that a work always has the same one. */
export function defaultCoverOf(line: ProductLine, name: string) {
  const sum = [...name].reduce((total, letter) => total + letter.codePointAt(0)!, 0);
  const { light, [line]: picture } = covers[sum % covers.length]!;
  return { light, picture };
}

import type { ImageSourcePropType } from "react-native";

import finishedEn from "@/assets/tour/finished-en.webp";
import finishedZh from "@/assets/tour/finished-zh.webp";
import homeEn from "@/assets/tour/home-en.webp";
import homeZh from "@/assets/tour/home-zh.webp";

const pictures: Record<string, ImageSourcePropType> = {
  tourBgImageZh: homeZh,
  tourBgImageEn: homeEn,
  successHeaderImageZh: finishedZh,
  successHeaderImageEn: finishedEn,
};

/** The picture that a text names, so that it changes with the language. A web address is used as it is. */
export function getImageLocales(uri: string): ImageSourcePropType {
  if (/^https?:\/\//.test(uri)) return { uri };
  const picture = Object.hasOwn(pictures, uri) ? pictures[uri] : undefined;
  if (!picture) console.warn(`Image not found: ${uri}`);
  return picture ?? { uri: "" };
}

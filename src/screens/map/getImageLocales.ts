import type { ImageSourcePropType } from "react-native";

import finishedEnPemko from "@/assets/tour/finished-en-pemko.webp";
import finishedEnZefra from "@/assets/tour/finished-en-zefra.webp";
import finishedZhPemko from "@/assets/tour/finished-zh-pemko.webp";
import finishedZhZefra from "@/assets/tour/finished-zh-zefra.webp";
import homeEn from "@/assets/tour/home-en.webp";
import homeZh from "@/assets/tour/home-zh.webp";
import type { ProductLine } from "@/core/robotTypes";

const pictures: Record<string, Record<ProductLine, ImageSourcePropType>> = {
  tourBgImageZh: { zefra: homeZh, pemko: homeZh },
  tourBgImageEn: { zefra: homeEn, pemko: homeEn },
  successHeaderImageZh: { zefra: finishedZhZefra, pemko: finishedZhPemko },
  successHeaderImageEn: { zefra: finishedEnZefra, pemko: finishedEnPemko },
};

/**
 * The picture with this name. The name is a text of the app, so each language can have its own picture. Some pictures
 * differ between the product lines. A web address is used as it is.
 */
export function getImageLocales(uri: string, line: ProductLine): ImageSourcePropType {
  if (/^https?:\/\//.test(uri)) return { uri };
  const picture = Object.hasOwn(pictures, uri) ? pictures[uri]?.[line] : undefined;
  if (!picture) console.warn(`Image not found: ${uri}`);
  return picture ?? { uri: "" };
}

import { isRecord, plainText } from "@/core/fromOutside";

/** By the name of the picture, in the order of the reply; names that are whole numbers come first. */
type ImageMap = Record<string, unknown>;

type ArticleSegment = { type: "text"; text: string } | { type: "image"; uri: string };

/** Of any scheme: it goes to a picture only. */
function imageUrlListItemToUrl(value: unknown) {
  const addresses = isRecord(value) ? [value.url, value.src] : [value];
  return addresses.map(plainText).find(Boolean);
}

/** The picture of exactly this name; else of the first that ends with it, even if it has no address; else that has it. */
function resolveImageUrlFromMap(name: string, images: ImageMap) {
  const isGiven = Object.hasOwn(images, name) && images[name] !== "" && images[name] != null;
  const names = Object.keys(images);
  const key = isGiven ? name : (names.find((key) => key.endsWith(name)) ?? names.find((key) => key.includes(name)));
  return key === undefined ? undefined : imageUrlListItemToUrl(images[key]);
}

/** The article in order: its texts unchanged, and a picture for each mark in brackets that names one. */
export const parseArticleSegments = (article = "", images: ImageMap): ArticleSegment[] =>
  article
    .split(/(\[[^\]]+\])/)
    .filter((piece) => piece)
    .map((piece) => {
      const name = /^\[([^\]]+)\]$/.exec(piece)?.[1]?.trim();
      const uri = name && resolveImageUrlFromMap(name, images);
      return uri ? { type: "image", uri } : { type: "text", text: piece };
    });

/** Every picture, whether or not the article has a mark for it. */
export const collectArticleCarouselImages = (images: ImageMap) =>
  Object.values(images)
    .map(imageUrlListItemToUrl)
    .filter((address) => address !== undefined);

import { isRecord, plainText } from "@/core/fromOutside";

/**
 * The addresses of the pictures by name, in the order of the reply. JavaScript puts names that are whole numbers first.
 */
type ImageMap = Record<string, unknown>;

type ArticleSegment = { type: "text"; text: string } | { type: "image"; uri: string };

/** The address may have any scheme, since it is only used for a picture. */
function imageUrlListItemToUrl(value: unknown) {
  const addresses = isRecord(value) ? [value.url, value.src] : [value];
  return addresses.map(plainText).find(Boolean);
}

/**
 * Finds a picture's address by the name in the article. An exact match counts unless its value is empty. Otherwise,
 * this takes the first name that ends with the given one, or else the first one that contains it.
 */
function resolveImageUrlFromMap(name: string, images: ImageMap) {
  const isGiven = Object.hasOwn(images, name) && images[name] !== "" && images[name] != null;
  const names = Object.keys(images);
  const key = isGiven ? name : (names.find((key) => key.endsWith(name)) ?? names.find((key) => key.includes(name)));
  return key === undefined ? undefined : imageUrlListItemToUrl(images[key]);
}

/** The pieces of the article in order: unchanged texts, and a picture for each picture name in brackets. */
export const parseArticleSegments = (article = "", images: ImageMap): ArticleSegment[] =>
  article
    .split(/(\[[^\]]+\])/)
    .filter((piece) => piece)
    .map((piece) => {
      const name = /^\[([^\]]+)\]$/.exec(piece)?.[1]?.trim();
      const uri = name && resolveImageUrlFromMap(name, images);
      return uri ? { type: "image", uri } : { type: "text", text: piece };
    });

/** All pictures, including those that the article does not mention. */
export const collectArticleCarouselImages = (images: ImageMap) =>
  Object.values(images)
    .map(imageUrlListItemToUrl)
    .filter((address) => address !== undefined);

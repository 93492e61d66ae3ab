/** Binds the last characters of a Chinese sentence to each other, so that none stands alone on a line of its own. */
export const keepLastLine = (text: string) =>
  text.replace(/(?<=[\u4E00-\u9FFF]{8})(?=[\u4E00-\u9FFF][。！？”」]?$)/gm, "\u2060");

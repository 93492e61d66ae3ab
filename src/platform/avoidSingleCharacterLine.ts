/** Keeps the last characters of a Chinese sentence together, so that no line consists of a single character. */
export const avoidSingleCharacterLine = (text: string) =>
  text.replace(/(?<=[\u4E00-\u9FFF]{8})(?=[\u4E00-\u9FFF][。！？”」]?$)/gm, "\u2060");

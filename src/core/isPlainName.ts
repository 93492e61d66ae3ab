/** Whether a text consists of Chinese characters, Latin letters and digits only. An empty text does not count. */
export const isPlainName = (text: string) => /^[\u4E00-\u9FA5A-Za-z0-9]+$/.test(text);

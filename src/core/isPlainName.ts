/** Chinese characters, Latin letters and digits only, and at least one. */
export const isPlainName = (text: string) => /^[\u4E00-\u9FA5A-Za-z0-9]+$/.test(text);

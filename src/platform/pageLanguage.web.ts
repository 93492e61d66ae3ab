/** The language decides which forms of Chinese characters the browser draws, and how it reads texts aloud. */
export const setPageLanguage = (language: string) => {
  document.documentElement.lang = language;
};

/** Does not use `expo-localization`: it also loads number formats, which takes a tenth of a second. */
export const deviceLanguage = (): string | undefined => navigator.language?.split("-")[0];

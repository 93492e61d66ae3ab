/** This does not use `expo-localization`, which would also load number formats. That takes a tenth of a second. */
export const deviceLanguage = (): string | undefined => navigator.language?.split("-")[0];

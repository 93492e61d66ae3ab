/** Without `expo-localization`: the package would also load number formats, which takes a tenth of a second. */
export const deviceLanguage = (): string | undefined => navigator.language?.split("-")[0];

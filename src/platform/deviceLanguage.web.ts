/** Asked of the browser itself: the package also works out number formats, which takes a tenth of a second. */
export const deviceLanguage = (): string | undefined => navigator.language?.split("-")[0];

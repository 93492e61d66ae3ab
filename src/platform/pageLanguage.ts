/** For browsers: Android asks the device. */
export const setPageLanguage = (_language: string) => {};

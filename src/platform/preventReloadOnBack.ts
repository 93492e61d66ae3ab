/** Not needed on Android: only a browser can go back to the first page of the app. */
export function preventReloadOnBack() {}

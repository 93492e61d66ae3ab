/** Only a browser has a way back to the page that the app was opened with. */
export function keepFirstPage() {}

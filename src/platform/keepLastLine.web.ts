/** In a browser, the page's style sheet sees to it. */
export const keepLastLine = (text: string) => text;

/** In a browser, the style sheet of the page does this. */
export const avoidSingleCharacterLine = (text: string) => text;

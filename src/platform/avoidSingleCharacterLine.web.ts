/** In a browser, the style sheet of the page prevents lines with a single character. */
export const avoidSingleCharacterLine = (text: string) => text;

export const wholeText = (response: Response) => response.text();

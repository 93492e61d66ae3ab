/** The films of the tutorials, with sound: how many seconds they last, and their song of `media/`. */
export const lessonFilms: Record<string, { seconds: number; song: string }> = {
  "first-step": { seconds: 40, song: "bright_morning" },
  "pemko-first-step": { seconds: 16, song: "night_drive" },
};

/** The videos of the tutorials, with sound: their length in seconds, and their song from `media/`. */
export const lessonVideos: Record<string, { seconds: number; song: string }> = {
  "first-step": { seconds: 40, song: "bright_morning" },
  "pemko-first-step": { seconds: 16, song: "night_drive" },
};

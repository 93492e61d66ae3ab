import type { askToReadAudio as android } from "./askToReadAudio";
import { readPhone } from "./simulatedPhone";

export const askToReadAudio: typeof android = async () => (await readPhone()).isAlbumAllowed;

import type { askToReadAudio as android } from "./askToReadAudio";
import { readSimulatedTablet } from "./simulatedPhone";

export const askToReadAudio: typeof android = async () => (await readSimulatedTablet()).isAlbumAllowed;

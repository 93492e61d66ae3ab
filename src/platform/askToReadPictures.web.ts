import type { askToReadPictures as android } from "./askToReadPictures";
import { readSimulatedTablet } from "./simulatedPhone";

export const askToReadPictures: typeof android = async () => (await readSimulatedTablet()).isAlbumAllowed;

import type { askToReadPictures as android } from "./askToReadPictures";
import { readPhone } from "./simulatedPhone";

export const askToReadPictures: typeof android = async () => (await readPhone()).isAlbumAllowed;

import type { aspectOfLoaded as Android } from "./aspectOfLoaded";

/** Here the event is the browser's own. */
export const aspectOfLoaded: typeof Android = ({ nativeEvent }) => {
  const { naturalWidth, naturalHeight } = (nativeEvent as unknown as Event).target as HTMLImageElement;
  return naturalWidth && naturalHeight ? naturalWidth / naturalHeight : undefined;
};

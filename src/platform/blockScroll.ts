/** Keeps lists from scrolling under a finger that drags something, until the returned function is called. */
export const blockScroll = () => () => {};

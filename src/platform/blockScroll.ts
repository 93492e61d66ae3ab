/** Only needed in browsers: there, a list would scroll under a finger that drags something. */
export const blockScroll = () => () => {};

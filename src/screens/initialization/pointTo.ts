/** Room for the line between the instructions and the picture. */
export const pointerGap = 186;

/** For a sheet: leads from the instructions to this place of the picture, rising, or falling, by 34 on its way. */
export const pointTo = (x: number, y: number, isFalling = false) =>
  ({
    position: "absolute",
    left: 12 - pointerGap,
    top: y - (isFalling ? 40 : 8),
    width: pointerGap - 12 + x + 8,
    transform: isFalling ? [{ scaleY: -1 }] : [],
  }) as const;

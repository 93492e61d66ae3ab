export type Box = { x: number; y: number; width: number; height: number };

const GAP = 4;

/** Below the button, or above it near the lower edge; its right edge lies on the button's. */
export function placeMenu(button: Box, menu: { width: number; height: number }, windowHeight: number) {
  const below = button.y + button.height + GAP;
  const top = below + menu.height > windowHeight ? button.y - menu.height - GAP : below;
  return { left: button.x + button.width - menu.width, top: Math.max(top, GAP) };
}

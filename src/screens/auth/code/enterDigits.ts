export const CODE_LENGTH = 6;

/**
 * The content of the cells after `text` was typed or pasted into the cell `at`, and the next cell to focus. A pasted
 * code fills several cells.
 */
export function enterDigits(cells: string[], at: number, text: string) {
  const digits = text.replace(/\D/g, "").slice(0, CODE_LENGTH);
  return {
    cells: cells.map((cell, i) => (i === at ? digits.charAt(0) : (digits[i - at] ?? cell))),
    next: Math.min(at + digits.length, CODE_LENGTH - 1),
  };
}

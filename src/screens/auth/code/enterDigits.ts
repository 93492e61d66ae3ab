/** Every verification code has this many digits. */
export const CODE_LENGTH = 6;

/** What the cells hold after `text` came into the cell `at`, and which one is next. A pasted code spreads out. */
export function enterDigits(cells: string[], at: number, text: string) {
  const digits = text.replace(/\D/g, "").slice(0, CODE_LENGTH);
  return {
    cells: cells.map((cell, i) => (i === at ? digits.charAt(0) : (digits[i - at] ?? cell))),
    next: Math.min(at + digits.length, CODE_LENGTH - 1),
  };
}

const MIN_LENGTH = 8;
const MAX_LENGTH = 20;

/**
 * The only rule for passwords: 8 to 20 characters, with at least two of letters, digits and symbols. Spaces only count
 * towards the length.
 */
export function isValidPassword(password: string) {
  if (password.length < MIN_LENGTH || password.length > MAX_LENGTH) return false;
  const kinds = [/[A-Za-z]/, /[0-9]/, /[^A-Za-z0-9\s]/];
  return kinds.filter((kind) => kind.test(password)).length >= 2;
}

import { isEmailAddress } from "@/core/isEmailAddress";
import { useUserStore } from "@/core/useUserStore";
import type { TextKey } from "@/texts";

/** What the account is known by; of a phone number and an e-mail address, the number. */
export const useAccountIdentifier = () =>
  useUserStore(({ userInfo, phonenumber }) => userInfo?.phonenumber || userInfo?.email || phonenumber || "");

const digitsOf = (text: string) => text.replace(/\D/g, "");
const hideMiddle = (text: string) => `${text.slice(0, 3)} **** ${text.slice(-4)}`;

/** The number that a code went to, without its middle: others may see the screen. It may hold "+86" and dashes. */
export function maskPhone(text: string) {
  const digits = digitsOf(text);
  return digits.length < 11 ? text : hideMiddle(digits);
}

export const maskAccount = (account: string) => (isEmailAddress(account) ? account : maskPhone(account));

/** What the account page shows of the identifier. */
export function formatIdentifier(identifier: string) {
  if (!identifier) return "--";
  return identifier.length === 11 && !isEmailAddress(identifier) ? hideMiddle(identifier) : identifier;
}

/** What the field of a new identifier takes of a typed or pasted text. */
export const cleanIdentifier = (text: string, isEmail: boolean) =>
  isEmail ? text.replace(/\s/g, "") : digitsOf(text).slice(0, 11);

type Problem = { key: TextKey; /** The user may still be typing. */ isUnfinished?: boolean };
const texts = "profile.accountSecurity";

/** What keeps a cleaned text from taking the place of the current identifier. An empty one is only not there yet. */
export function problemOf(text: string, current: string, isEmail: boolean): Problem | undefined {
  if (isEmail) {
    if (!isEmailAddress(text)) return { key: `${texts}.emailInvalid`, isUnfinished: true };
    return text.toLowerCase() === current.trim().toLowerCase() ? { key: `${texts}.emailSameAsCurrent` } : undefined;
  }
  if (text.length < 11) return { key: `${texts}.phone11Digits`, isUnfinished: true };
  if (!/^1[3-9]/.test(text)) return { key: `${texts}.phoneInvalid` };
  return text === digitsOf(current) ? { key: `${texts}.phoneSameAsCurrent` } : undefined;
}

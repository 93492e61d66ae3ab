import { isEmailAddress } from "@/core/isEmailAddress";
import { useUserStore } from "@/core/useUserStore";
import { cleanPhone } from "@/screens/auth/formRules";
import type { TextKey } from "@/texts";

/** The phone number of the account, or else its e-mail address. */
export const useAccountIdentifier = () =>
  useUserStore(({ userInfo, phonenumber }) => userInfo?.phonenumber || userInfo?.email || phonenumber || "");

const digitsOf = (text: string) => text.replace(/\D/g, "");
const hideMiddle = (text: string) => `${text.slice(0, 3)} **** ${text.slice(-4)}`;

/** Hides the middle of a phone number, since others may see the screen. The number may contain "+86" and dashes. */
export function maskPhone(text: string) {
  const digits = digitsOf(text);
  return digits.length < 11 ? text : hideMiddle(digits);
}

export const maskAccount = (account: string) => (isEmailAddress(account) ? account : maskPhone(account));

/** The identifier as the account page shows it. */
export function formatIdentifier(identifier: string) {
  if (!identifier) return "--";
  return identifier.length === 11 && !isEmailAddress(identifier) ? hideMiddle(identifier) : identifier;
}

/** Removes characters that are not part of an identifier from a typed or pasted text. */
export const cleanIdentifier = (text: string, isEmail: boolean) =>
  isEmail ? text.replace(/\s/g, "") : cleanPhone(text);

type IdentifierError = { key: TextKey; /** The user may still be typing. */ isUnfinished?: boolean };
const texts = "profile.accountSecurity";

/** Why a text can't replace the current identifier. An empty text counts as unfinished. */
export function identifierErrorOf(text: string, current: string, isEmail: boolean): IdentifierError | undefined {
  if (isEmail) {
    if (!isEmailAddress(text)) return { key: `${texts}.emailInvalid`, isUnfinished: true };
    return text.toLowerCase() === current.trim().toLowerCase() ? { key: `${texts}.emailSameAsCurrent` } : undefined;
  }
  if (text.length < 11) return { key: `${texts}.phone11Digits`, isUnfinished: true };
  if (!/^1[3-9]/.test(text)) return { key: `${texts}.phoneInvalid` };
  return text === digitsOf(current) ? { key: `${texts}.phoneSameAsCurrent` } : undefined;
}

import { isEmailAddress } from "@/core/isEmailAddress";
import type { TextKey } from "@/texts";

import type { AccountMode } from "./authApi";

const PHONE_LENGTH = 11;
/** Removes the country code, spaces and dashes from a typed or pasted phone number. */
export const cleanPhone = (text: string) => text.replace(/^\s*\+86|\D/g, "").slice(0, PHONE_LENGTH);

/** Whether an identifier is complete enough to ask the server about it. */
export const isIdentifierComplete: Record<AccountMode, (value: string) => boolean> = {
  phone: (value) => value.length === PHONE_LENGTH,
  email: isEmailAddress,
};

/**
 * Stricter than `isIdentifierComplete`: no dots in a row or at either end, and only letters in the top-level domain.
 */
const wellFormedEmail = /^(?!\.)(?!.*\.\.)[\w'+.-]*[\w+-]@([a-z0-9][a-z0-9-]*\.)+[a-z]{2,}$/i;

/** The errors that are shown when the user continues. An empty identifier has none. */
export const identifierRules: Record<AccountMode, (value: string) => TextKey | undefined> = {
  phone: (value) => (value === "" || value.length === PHONE_LENGTH ? undefined : "common.account.phoneInvalid"),
  email: (value) => (value === "" || wellFormedEmail.test(value) ? undefined : "auth.emailInvalid"),
};

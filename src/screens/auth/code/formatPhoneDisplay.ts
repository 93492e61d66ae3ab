import { isEmailAddress } from "@/core/isEmailAddress";

/** "138 0000 0000"; whatever is no mainland number stays as it is. */
export function formatPhoneDisplay(text: string) {
  const groups = /^(\d{3})(\d{4})(\d{4})$/.exec(text.replace(/\D/g, ""));
  return groups ? groups.slice(1).join(" ") : text;
}

/** A phone number in groups; an e-mail address as it was typed, even if it holds a phone number. */
export const formatAccount = (account: string) => (isEmailAddress(account) ? account : formatPhoneDisplay(account));

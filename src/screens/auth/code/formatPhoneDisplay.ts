import { isEmailAddress } from "@/core/isEmailAddress";

/** Formats a mainland number as "138 0000 0000". Any other text stays as it is. */
export function formatPhoneDisplay(text: string) {
  const groups = /^(\d{3})(\d{4})(\d{4})$/.exec(text.replace(/\D/g, ""));
  return groups ? groups.slice(1).join(" ") : text;
}

/** A phone number is shown in groups. An e-mail address is not changed, even if it contains a phone number. */
export const formatAccount = (account: string) => (isEmailAddress(account) ? account : formatPhoneDisplay(account));

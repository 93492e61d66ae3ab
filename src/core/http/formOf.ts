import { appendFile, type FormFile } from "@/platform/formFile";

import { refuseCall } from "./refuseCall";

type Part = [name: string, value: string | FormFile | undefined];

/**
 * Builds a form with the parts in this order, without those that have no value. If a file cannot be read, the user sees
 * the same message as for a failed call.
 */
export async function formOf(parts: Part[]) {
  const form = new FormData();
  for (const [name, value] of parts) {
    if (typeof value === "string") form.append(name, value);
    else if (value)
      await appendFile(form, name, value).catch((error) => Promise.reject(refuseCall(`unreadable: ${error}`)));
  }
  return form;
}

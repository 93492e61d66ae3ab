import { appendFile, type FormFile } from "@/platform/formFile";

import { refusal } from "./refusal";

type Part = [name: string, value: string | FormFile | undefined];

/** A form in this order, without the parts that have no value. A file that can't be read is told like a failed call. */
export async function formOf(parts: Part[]) {
  const form = new FormData();
  for (const [name, value] of parts) {
    if (typeof value === "string") form.append(name, value);
    else if (value)
      await appendFile(form, name, value).catch((error) => Promise.reject(refusal(`unreadable: ${error}`)));
  }
  return form;
}

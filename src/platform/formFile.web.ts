import { files } from "./files";
import type { FormFile } from "./formFile";

export async function appendFile(form: FormData, field: string, { address, name, type }: FormFile) {
  form.append(field, new File([await files.readBytes(address)], name, { type }));
}

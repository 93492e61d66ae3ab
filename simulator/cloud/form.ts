import type { Call } from "../service";
import { Refusal } from "./refusal";

/** React Native's types do not know Node's `formData()` or its fields. */
type Fields = Iterable<[string, string | File]>;
const read = Response as unknown as new (body: Buffer, init: object) => { formData(): Promise<Fields> };

/** Reads an upload in the form "multipart/form-data": the texts by their names, and the only file. */
export async function readForm({ bytes, headers }: Call) {
  const reply = new read(bytes, { headers: { "Content-Type": headers["content-type"] ?? "" } });
  const fields = await reply.formData().catch(() => {
    throw new Refusal(400, ["This is no form", "不是表单"]);
  });
  const texts: Record<string, string | undefined> = {};
  let file: { name: string; type: string; bytes: Buffer } | undefined;
  for (const [name, value] of fields) {
    if (typeof value === "string") texts[name] = value.trim();
    else file = { name: value.name, type: value.type, bytes: Buffer.from(await value.arrayBuffer()) };
  }
  return { texts, file };
}

import { mkdirSync, renameSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";

import { generate } from "selfsigned";

const TEN_YEARS = 10 * 365 * 86_400_000;
const [file] = process.argv.slice(2);

const { private: key, cert } = await generate([{ name: "commonName", value: "localhost" }], {
  keyType: "ec",
  algorithm: "sha256",
  notAfterDate: new Date(Date.now() + TEN_YEARS),
});
mkdirSync(dirname(file), { recursive: true });
// Several robots may start at the same time. The certificate is written to a draft first, so that none of them reads
// half a file.
const draft = `${file}.${process.pid}`;
writeFileSync(draft, JSON.stringify({ key, cert }));
renameSync(draft, file);

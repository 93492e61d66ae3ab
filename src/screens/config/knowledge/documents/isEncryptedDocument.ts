import { files } from "@/platform/files";

const marks: Record<string, string[]> = { pdf: ["/Encrypt"], docx: ["EncryptedPackage", "EncryptionInfo"] };
/** The first bytes of an encrypted DOCX file. Files in the older DOC format start with them, too. */
const OLE2 = [0xd0, 0xcf, 0x11, 0xe0, 0xa1, 0xb1, 0x1a, 0xe1];

/** Rejects if the file cannot be read. */
export async function isEncryptedDocument(address: string, extension: string) {
  const sought = marks[extension];
  if (!sought) return false;
  const bytes = await files.readBytes(address);
  if (extension === "docx" && OLE2.every((byte, i) => bytes[i] === byte)) return true;
  return sought.some((mark) => includesText(bytes, mark));
}

function includesText(bytes: Uint8Array, text: string) {
  const codes = [...text].map((sign) => sign.charCodeAt(0));
  // `indexOf` finds the first byte much faster than a loop.
  for (let at = bytes.indexOf(codes[0]!); at >= 0; at = bytes.indexOf(codes[0]!, at + 1))
    if (codes.every((code, i) => bytes[at + i] === code)) return true;
  return false;
}

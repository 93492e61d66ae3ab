import { ecb } from "@noble/ciphers/aes.js";
import { utf8ToBytes } from "@noble/ciphers/utils.js";

/**
 * Encrypts a text for the captcha service: AES in ECB mode with PKCS#7 padding, in Base64. The key has 16, 24 or 32
 * bytes.
 */
export function aesEncrypt(text: string, key: string) {
  const bytes = ecb(utf8ToBytes(key)).encrypt(utf8ToBytes(text));
  return btoa(String.fromCharCode(...bytes));
}

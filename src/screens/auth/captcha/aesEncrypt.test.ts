import { createDecipheriv } from "node:crypto";

import { expect, test } from "vitest";

import { aesEncrypt } from "./aesEncrypt";

test.each(["0123456789abcdef", "0123456789abcdef0123456789abcdef"])(
  "others can decrypt what was encrypted with the key %s",
  (key) => {
    const text = '{"x":131.5,"y":5,"说":"你好"}';
    const decipher = createDecipheriv(`aes-${key.length * 8}-ecb`, key, null);
    expect(decipher.update(aesEncrypt(text, key), "base64", "utf8") + decipher.final("utf8")).toBe(text);
  },
);

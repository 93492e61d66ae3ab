import { beforeEach, expect, test } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { type Cloud, startTestCloud } from "../../../../vitest.cloud";
import { createCodeVerification } from "./createCodeVerification";

const request = { account: "13800000000", purpose: "passwordReset" } as const;

let cloud: Cloud;
beforeEach(async () => {
  await i18n.changeLanguage("en");
  cloud = await startTestCloud();
  return cloud.stop;
});
const latest = () => cloud.accounts.latestCode(request.account)!;

test("a code is checked only once, and a new one replaces it", async () => {
  const code = createCodeVerification();
  await code.send(request);
  const first = latest();
  const proof = await code.prove(first);
  expect(await code.prove(first)).toBe(proof);
  expect(cloud.received.filter(({ path }) => path.endsWith("verify"))).toHaveLength(1);

  await code.send(request);
  await expect(code.prove(first)).rejects.toThrow("Wrong verification code");
  expect(await code.prove(latest())).not.toBe(proof);
});

test("if no code could be sent, the user is asked to get a new one", async () => {
  const code = createCodeVerification();
  cloud.answer("POST /main/api/v1/auth/verification-codes", { status: 429 });
  expect(await code.send(request)).toBe(false);
  await expect(code.prove("123456")).rejects.toThrow("No code was sent");
  expect(useToastStore.getState().toast?.title).toBe("The verification has expired. Please get a new code.");
});

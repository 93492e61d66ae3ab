import { beforeEach, expect, test } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { type Cloud, startTestCloud } from "../../../../vitest.cloud";
import { createCodes } from "./createCodes";

const phone = "13800000000";
const sending = "POST /main/api/v1/auth/verification-codes";

let cloud: Cloud;
let codeFor: ReturnType<typeof createCodes>;
beforeEach(async () => {
  await i18n.changeLanguage("en");
  cloud = await startTestCloud();
  codeFor = createCodes();
  return cloud.stop;
});
const latest = () => cloud.accounts.latestCode(phone)!;
const calls = (ending: string) => cloud.received.filter(({ path }) => path.endsWith(ending)).length;

test("each code is sent and checked only once, and a new one replaces it", async () => {
  const code = codeFor(phone, "passwordReset");
  await Promise.all([code.send(), code.send()]);
  expect(calls("verification-codes")).toBe(1);
  const first = latest();
  const [proof, again] = await Promise.all([code.prove(first), code.prove(first)]);
  expect([again, calls("verify")]).toEqual([proof, 1]);
  await code.send();
  await expect(code.prove(first)).rejects.toThrow("Wrong verification code");
  expect(await code.prove(latest())).not.toBe(proof);
});

test("while no new code can be sent, the last one stays valid, but only for its own account and purpose", async () => {
  await codeFor(phone, "passwordReset").send();
  cloud.answer(sending, { status: 429 });
  expect(await codeFor(phone, "passwordReset").send()).toBe(false);
  expect(await codeFor(phone, "passwordReset").prove(latest())).toBeTruthy();

  for (const other of [codeFor(phone, "accountDeletion"), codeFor("13900000000", "passwordReset")])
    await expect(other.prove(latest())).rejects.toThrow("The verification has expired. Please get a new code.");
  expect(useToastStore.getState().toast?.title).toBe("The verification has expired. Please get a new code.");
  expect(calls("verify")).toBe(1);
});

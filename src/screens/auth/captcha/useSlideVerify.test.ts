import { act, renderHook } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";

import { type Cloud, startTestCloud } from "../../../../vitest.cloud";
import { useSlideVerify } from "./useSlideVerify";

const challenges = "/main/api/v1/security/captcha/challenges";
const identifier = "13900000000";

let cloud: Cloud;
const onSuccess = vi.fn();
const calls = (ending: string) => cloud.received.filter(({ path }) => path.endsWith(ending)).length;

beforeEach(async () => {
  cloud = await startTestCloud();
  onSuccess.mockClear();
  return cloud.stop;
});

async function openPuzzle() {
  const { result, unmount } = renderHook(() => useSlideVerify({ purpose: "signUp", identifier, onSuccess }));
  const becomes = (phase: string) => vi.waitFor(() => expect(result.current.phase).toBe(phase));
  await becomes("ready");
  const drop = (x: number) =>
    act(async () => {
      result.current.grab();
      result.current.answer(x);
    });
  return { becomes, drop, unmount };
}

test.each([true, false])("a piece that fits is accepted, with encryption: %s", async (hasSecretKey) => {
  cloud.accounts.puzzle.hasSecretKey = hasSecretKey;
  const { becomes, drop } = await openPuzzle();
  await drop(cloud.accounts.puzzle.x + 4.9);
  await becomes("passed");
  expect(onSuccess).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(onSuccess).toHaveBeenCalledWith(expect.stringMatching(/^\w{8}-/)));
});

test("after a wrong answer, there is another puzzle", async () => {
  const { becomes, drop } = await openPuzzle();
  await drop(cloud.accounts.puzzle.x + 5.1);
  await becomes("refused");
  await becomes("ready");
  expect(calls("challenges")).toBe(2);
  expect(onSuccess).not.toHaveBeenCalled();
});

test("with a key of invalid length, the answer counts as wrong, and is not sent unencrypted", async () => {
  const payload = { token: "t", secretKey: "short", originalImageBase64: "", jigsawImageBase64: "" };
  cloud.answer(`POST ${challenges}`, { body: { data: { challengeId: "c", payload } } });
  const { becomes, drop } = await openPuzzle();
  await drop(100);
  await becomes("refused");
  expect(calls("verify")).toBe(0);
});

test.each([
  ["passed", 0],
  ["refused", 50],
])("if the puzzle is closed while its state is %s, nothing else happens", async (phase, beside) => {
  const { becomes, drop, unmount } = await openPuzzle();
  await drop(cloud.accounts.puzzle.x + beside);
  await becomes(phase);
  unmount();
  await new Promise((resolve) => setTimeout(resolve, 1_200));
  expect(onSuccess).not.toHaveBeenCalled();
  expect(calls("challenges")).toBe(1);
});

import { useEffect, useEffectEvent, useRef, useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { useLocaleStore } from "@/texts";

import { authApi, type CaptchaChallenge, type CodePurpose } from "../authApi";
import { aesEncrypt } from "./aesEncrypt";

export type SlideVerifyProps = {
  purpose: CodePurpose;
  /** The phone number or e-mail address that the code is for. */
  identifier: string;
  onSuccess: (captchaToken: string) => void;
};

/** How long a result is shown. */
const RESULT_MS = 1_000;

/**
 * Loads puzzles until the user has solved one. The server checks each answer, and a wrong one leads to a new puzzle.
 */
export function useSlideVerify({ purpose, identifier, onSuccess }: SlideVerifyProps) {
  const language = useLocaleStore(({ locale }) => locale);
  const [phase, setPhase] = useState<"loading" | "failed" | "ready" | "checking" | "passed" | "refused">("loading");
  const [challenge, setChallenge] = useState<CaptchaChallenge>();
  const grabbedAt = useRef(0);
  /** The time from the touch to the server's answer, in seconds. */
  const [duration, setDuration] = useState("");

  const loading = useFlow(async (step) => {
    setPhase("loading");
    setChallenge(undefined);
    const received = await step(attempt(authApi.getCaptcha({ purpose, identifier })));
    if (!received?.payload) return setPhase("failed");
    setChallenge(received);
    setPhase("ready");
  });
  const answering = useFlow(async (step, x: number) => {
    if (!challenge) return;
    setPhase("checking");
    const captchaToken = await step(attempt(check(challenge, x)));
    setDuration(((performance.now() - grabbedAt.current) / 1_000).toFixed(2));
    setPhase(captchaToken ? "passed" : "refused");
    await step(pause(RESULT_MS));
    if (captchaToken) onSuccess(captchaToken);
    else loading.run();
  });
  const load = () => {
    answering.stop();
    loading.run();
  };
  const begin = useEffectEvent(load);
  useEffect(() => begin(), [purpose, identifier, language]);

  const grab = () => void (grabbedAt.current = performance.now());
  return { phase, challenge, duration, load, grab, answer: answering.run };
}

/** `x` is the position of the piece in the server's coordinates, in which the picture is 310 wide. */
async function check({ challengeId, payload }: CaptchaChallenge, x: number) {
  const point = JSON.stringify({ x, y: 5 });
  const pointJson = payload.secretKey ? aesEncrypt(point, payload.secretKey) : point;
  return authApi.checkCaptcha(challengeId, { pointJson, token: payload.token });
}

async function attempt<Result>(call: Promise<Result>) {
  try {
    return await call;
  } catch (error) {
    console.warn("[captcha]", error);
  }
}

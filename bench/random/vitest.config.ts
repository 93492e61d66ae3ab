import { defineConfig, mergeConfig } from "vitest/config";

import appConfig from "../../vitest.config";

const PROCESSES = 4;
/** `SEED=228` plays only this sequence, `SEED=1 COUNT=1000` a thousand. */
const first = Number(process.env.SEED ?? 1);
const count = Number(process.env.COUNT ?? (process.env.SEED ? 1 : 400));
const seeds = Array.from({ length: count }, (_, i) => first + i);
const processes = Math.min(PROCESSES, count);

export default mergeConfig(
  { ...appConfig, test: { ...appConfig.test, include: ["bench/random/*.test.ts"] } },
  defineConfig({
    test: {
      projects: Array.from({ length: processes }, (_, i) => ({
        extends: true,
        test: { name: `process ${i + 1}`, env: { SEEDS: seeds.filter((_, place) => place % processes === i).join() } },
      })),
    },
  }),
);

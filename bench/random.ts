import { spawnSync } from "node:child_process";
import { readFileSync, rmSync } from "node:fs";

import type { Measurement } from "./measurement";

const config = "bench/random/vitest.config.ts";
const report = "test-results/random.json";
/** The part of Vitest's report that is read here. */
type Report = { testResults: { message: string; assertionResults: Sequence[] }[] };
type Sequence = { title: string; status: string; failureMessages: string[] };

/** Plays random sequences of missions and stops. `random/missions.test.ts` says what counts as a fault. */
export async function measureRandom(): Promise<Measurement[]> {
  rmSync(report, { force: true });
  spawnSync("vitest", ["run", "--config", config, "--reporter", "json", "--outputFile", report]);
  const { testResults }: Report = JSON.parse(readFileSync(report, "utf8"));
  const sequences = testResults.flatMap(({ assertionResults }) => assertionResults);
  const faults = sequences
    .filter(({ status }) => status !== "passed")
    .map(({ title, failureMessages }) => `${title}: ${failureMessages[0]?.split("\n")[0]}`);
  // A file that could not be run has a message, but no tests.
  faults.push(...testResults.filter(({ assertionResults }) => !assertionResults.length).map(({ message }) => message));
  for (const fault of faults) console.log(`     ${fault}`);
  const name = `Faults in ${sequences.length} random sequences of missions and stops`;
  return [{ name, value: faults.length, limit: 0, unit: "" }];
}

import { startVitest } from "vitest/node";

const run = (files) => startVitest("test", files, { watch: false });

const { state } = await run(process.argv.slice(2));
// An error outside the tests usually names the file that was running. If it names none, all files run again.
const outside = state.getUnhandledErrors().map(({ VITEST_TEST_PATH }) => VITEST_TEST_PATH ?? "");
const failed = [...state.getFailedFilepaths(), ...outside];
// App and simulated robot run in real time, so a very busy machine can fail a test by chance. Its file then runs once
// more, with a new robot.
if (failed.length > 0) {
  process.exitCode = 0;
  await run(failed);
  if (!process.exitCode) console.log("Passed only at the second try, find the reason:", failed);
}

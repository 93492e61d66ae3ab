import { execFileSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";

export type Certificate = { key: string; cert: string };

const file = "node_modules/.cache/robot-panel/certificate.json";

/** The robot's own certificate, for this machine: made once, so that a browser that has accepted it goes on doing so. */
export function ownCertificate(): Certificate {
  // In a process of its own: the browser that unit tests run in has other cryptography.
  if (!existsSync(file)) execFileSync(process.execPath, ["simulator/robot/services/makeCertificate.mjs", file]);
  return JSON.parse(readFileSync(file, "utf8"));
}

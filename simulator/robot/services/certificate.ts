import { execFileSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";

export type Certificate = { key: string; cert: string };

const file = "node_modules/.cache/robot-panel/certificate.json";

/** The robot's certificate for this machine. It is made only once, so that a browser has to accept it only once. */
export function ownCertificate(): Certificate {
  // A separate process makes the certificate, because the simulated browser of the unit tests has different
  // cryptography.
  if (!existsSync(file)) execFileSync(process.execPath, ["simulator/robot/services/makeCertificate.mjs", file]);
  return JSON.parse(readFileSync(file, "utf8"));
}

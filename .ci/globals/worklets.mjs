// Prints the worklets of a bundle, which are functions that the UI thread compiles for itself: node worklets.mjs BUNDLE
import { readFileSync } from "node:fs";

const bundle = readFileSync(process.argv[2], "utf8");
const worklets = [...bundle.matchAll(/_worklet_\d+_init_data = \{\s*code: ("(?:[^"\\]|\\.)*")/g)];
if (worklets.length === 0) throw new Error("The bundle's worklets have changed their form");
console.log(["'use strict';", ...worklets.map(([, code]) => `(${JSON.parse(code)}\n);`)].join("\n"));

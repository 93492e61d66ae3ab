import type { Service } from "../service";

type PackageEntry = { id: number; downloadUrl: string; metaData: string };

const NOTES = [
  "1. Walks more quietly on hard floors\\n2. Keeps its balance when it is pushed from the side\\n3. Answers sooner when it is called",
  "First release",
];

/** A package in the server's form: the description is JSON, stored as a text. */
export function packageEntry(product: string, version: string, notes = NOTES[0], id = 1): PackageEntry {
  const downloadUrl = `http://localhost:7100/main/packages/${product}-${version}.bin`;
  return { id, downloadUrl, metaData: JSON.stringify({ version, data: notes }) };
}

/** The available packages, by product. Testers get those whose product ends in "-test". Tests may replace them. */
export function createPackages() {
  const packages: Record<string, unknown> = {};
  for (const product of ["HU_Q72_01", "HU_Q73_01", "HU_Q74_01", "HU_W84_01"]) {
    packages[product] = [
      packageEntry(product, "1.0.0", NOTES[1]),
      packageEntry(product, "1.1.0.20270101", NOTES[0], 2),
    ];
    packages[`${product}-test`] = [packageEntry(product, "1.2.0.20270102")];
  }
  packages.pad_app = [packageEntry("pad_app", "1.0.0", NOTES[1])];
  packages["pad_app-test"] = [packageEntry("pad_app", "2.0.0", "Testers see it first")];

  const service: Service = {
    "GET /main/api/common/listPackage": ({ query }) => {
      const files = packages[query.get("product") ?? ""];
      return { body: files ? { files: JSON.stringify(files) } : {} };
    },
    // Only the app's own package is downloaded here. A simulated robot just reads the version from the address.
    "GET /main/packages/:file": ({ params }) => ({
      headers: { "Content-Type": "text/plain" },
      body: `Simulated package ${params.file}`,
    }),
  };
  return { packages, service };
}

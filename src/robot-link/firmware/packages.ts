import { getIsProduction } from "@/core/buildSwitches";
import { isRecord, webAddress } from "@/core/fromOutside";
import { request, type RequestOptions } from "@/core/http/request";

import { compareVersions } from "./compareVersions";

/** The server's other fields are kept unchanged. */
export type SoftwarePackage = {
  version?: string;
  /** The release notes. */
  description?: string;
  /** A web address, or undefined. The robot installs whatever is at this address. */
  downloadUrl?: string;
  [field: string]: unknown;
};

/** The packages for a robot type, or for this app ("pad_app"), newest first. */
export async function getPackageList(
  product: string,
  options?: Omit<RequestOptions, "params">,
): Promise<SoftwarePackage[]> {
  const params = { product: getIsProduction() ? product : `${product}-test` };
  return readPackages(await request.get("/api/common/listPackage", { params, ...options }));
}

/** Reads as much of the server's reply as possible, and always returns a list. */
export function readPackages(reply: unknown): SoftwarePackage[] {
  const elements = isRecord(reply) && parse(reply.files);
  if (!Array.isArray(elements)) return [];
  return elements
    .filter(isRecord)
    .map(readPackage)
    .sort((a, b) => compareVersions(a.version, b.version) || 0);
}

function readPackage(element: Record<string, unknown>): SoftwarePackage {
  const { metaData, downloadUrl } = element;
  const about = isRecord(metaData) ? metaData : parse(metaData);
  if (metaData && !isRecord(about)) console.warn("[firmware] unreadable metaData:", metaData);
  const { version, data } = isRecord(about) ? about : {};
  return {
    ...element,
    version: textOf(version),
    description: textOf(data),
    downloadUrl: webAddress(downloadUrl),
  };
}

const textOf = (value: unknown) => (typeof value === "string" ? value : undefined);

function parse(text: unknown): unknown {
  try {
    return typeof text === "string" ? JSON.parse(text) : undefined;
  } catch {
    return undefined;
  }
}

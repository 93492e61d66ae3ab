import { v4 as newKey } from "uuid";

import { isRecord, recordsOf, trimmedText } from "@/core/fromOutside";
import { buildMultipartBody } from "@/core/http/buildMultipartBody";
import { isSuccessStatus } from "@/core/http/fetchReply";
import { pathSegment } from "@/core/http/pathSegment";
import { request, type RequestOptions } from "@/core/http/request";
import { files } from "@/platform/files";
import type { FormFile } from "@/platform/formFile";

export const DEFAULT_DATASET_NAME = "default_kb";
export const FILE_REQUIRED_CODE = "03010301";
const DATASET_NOT_FOUND_CODE = "03040201";
export const SUCCESS_CODE = "00000000";

/** A group of documents. The service calls it a dataset. */
export type KnowledgeDataset = { id: string; name: string; documentCount: number };
export type KnowledgeFile = {
  id: string;
  name: string;
  /** How far the service is in reading the document, such as "RUNNING". See `resolveDocumentStatus`. */
  status: string;
  uploadedAt?: string | number;
  failureReason: string;
};
/** The documents that a robot uses for its answers, and the groups that contain them. */
export type EnabledKnowledge = { datasetIds: string[]; documentIds: string[] };

/** The service has refused a request. The message can be shown to the user. */
export class KnowledgeApiError extends Error {
  name = "KnowledgeApiError";
  constructor(
    message: string,
    readonly code: string,
  ) {
    super(message);
  }
}

type Envelope = { code?: unknown; message?: unknown; data?: unknown };
type Options = Pick<RequestOptions, "silent">;

const service = "/base-prefix-tivra/v1/agent";
const pathOf = (datasetId: string) => `${service}/datasets/${pathSegment(datasetId)}`;
const fileOf = (datasetId: string, documentId: string) => `${pathOf(datasetId)}/files/${pathSegment(documentId)}`;

/** Creates the default group of a robot that is new to the service. */
export const resolveRobotKnowledgeContext = async (robot_sn: string) =>
  unwrap(await request.post(`${service}/context/resolve`, { robot_sn }));

export async function getKnowledgeDatasets(robot_sn: string, options?: Options): Promise<KnowledgeDataset[]> {
  const validateStatus = (status: number) => isSuccessStatus(status) || status === 404;
  const reply = await request.get<Envelope>(`${service}/datasets`, {
    params: { robot_sn },
    validateStatus,
    ...options,
  });
  if (isRecord(reply) && (reply.code === DATASET_NOT_FOUND_CODE || reply.data == null)) return [];
  return listIn(unwrap(reply)).map((row) => ({
    ...namesOf(row),
    documentCount: Number(row.document_count ?? row.doc_num ?? recordsOf(row.documents).length) || 0,
  }));
}

export async function createKnowledgeDataset(robot_sn: string, name: string) {
  const created = unwrap(await request.post(`${service}/datasets`, { robot_sn, name }, { silent: true }));
  return { id: isRecord(created) ? trimmedText(created.id) : "" };
}

export const renameKnowledgeDataset = async (robot_sn: string, datasetId: string, name: string) =>
  void unwrap(await request.patch(pathOf(datasetId), { robot_sn, name }, { silent: true }));

export const deleteKnowledgeDataset = async (robot_sn: string, datasetId: string) =>
  void unwrap(await request.delete(pathOf(datasetId), { params: { robot_sn }, silent: true }));

export async function getKnowledgeFiles(
  robot_sn: string,
  datasetId: string,
  options?: Options,
): Promise<KnowledgeFile[]> {
  const reply = await request.get(`${pathOf(datasetId)}/files`, { params: { robot_sn }, ...options });
  return listIn(unwrap(reply)).map((row) => ({
    ...namesOf(row),
    status: trimmedText(row.status),
    uploadedAt: [row.document_summary_updated_at, row.create_time].find(isTime),
    failureReason: trimmedText(row.progress_msg) || trimmedText(row.error_message),
  }));
}

/** The text that the service has extracted from a document, part by part. */
export async function getKnowledgeFileChunks(robot_sn: string, datasetId: string, documentId: string) {
  const params = { robot_sn, mode: "chunks" };
  const data = unwrap(await request.get(`${fileOf(datasetId, documentId)}/download`, { params }));
  return listIn(isRecord(data) ? data.chunks : undefined).map(({ content }) => trimmedText(content));
}

type Upload = { robotSn: string; datasetId: string; file: FormFile; signal: AbortSignal };

export async function uploadKnowledgeFile({ robotSn, datasetId, file, signal }: Upload) {
  const { body, headers } = buildMultipartBody([
    { name: "robot_sn", content: robotSn },
    { name: "upload_type", content: "document" },
    { name: "display_name", content: "" },
    { name: "chunk_method", content: "" },
    { name: "auto_parse", content: "true" },
    { name: "idempotency_key", content: newKey() },
    { name: "file", content: await files.readBytes(file.address), file },
  ]);
  // With status 400, the reply says why the document was refused, so it is read like any other reply.
  let isRefused = false;
  const validateStatus = (status: number) => (isRefused = status === 400) || isSuccessStatus(status);
  const options = { headers, signal, validateStatus, silent: true };
  unwrap(await request.post(`${pathOf(datasetId)}/files/upload-and-parse`, body, options));
  if (isRefused) throw new Error("The document was refused without a reason");
}

export const deleteKnowledgeFile = async (robot_sn: string, datasetId: string, documentId: string) =>
  void unwrap(await request.delete(fileOf(datasetId, documentId), { params: { robot_sn }, silent: true }));

export async function getEnabledKnowledgeDocuments(robot_sn: string): Promise<EnabledKnowledge> {
  const data = unwrap(await request.get(`${service}/datasets/use-datasets`, { params: { robot_sn } }));
  const { datasets, use_documents } = isRecord(data) ? data : {};
  return { datasetIds: idsIn(datasets), documentIds: idsIn(use_documents) };
}

/** Always send the whole selection: it replaces the previous one. */
export const setEnabledKnowledgeDocuments = async (robot_sn: string, { datasetIds, documentIds }: EnabledKnowledge) => {
  const toRecord = (id: string) => ({ id });
  const selection = {
    datasets: datasetIds.map(toRecord),
    use_all_documents: 0,
    use_documents: documentIds.map(toRecord),
  };
  unwrap(await request.post(`${service}/datasets/use-datasets`, { robot_sn, ...selection }, { silent: true }));
};

const isTime = (value: unknown): value is string | number => !!value && ["string", "number"].includes(typeof value);
const namesOf = ({ id, name }: Record<string, unknown>) => ({ id: trimmedText(id), name: trimmedText(name) });

/** Returns the data of a reply. Throws if the service has refused the request. */
export function unwrap(reply: unknown) {
  // The reply may come from somewhere else, such as the login page of a hotel's Wi-Fi.
  if (!isRecord(reply)) throw new Error("The reply is not the service's");
  const { code, message, data }: Envelope = reply;
  if (typeof code !== "string" || !code || code === SUCCESS_CODE) return data;
  throw new KnowledgeApiError(trimmedText(message) || code, code);
}

/** The service sends some lists directly, and others in a field of an object. */
function listIn(value: unknown) {
  if (!isRecord(value)) return recordsOf(value);
  const { items, list, records, data, datasets, files } = value;
  return recordsOf([items, list, records, data, datasets, files].find(Array.isArray));
}

function idsIn(value: unknown = []) {
  // An unreadable selection must not count as an empty one: the next change would disable all documents.
  if (value !== null && !Array.isArray(value)) throw new Error("The reply's selection is no list");
  return recordsOf(value).map(({ id }) => trimmedText(id));
}

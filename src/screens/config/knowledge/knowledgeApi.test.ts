import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";
import { files } from "@/platform/files";
import { settings } from "@/platform/settings";

import { type Cloud, startTestCloud } from "../../../../vitest.cloud";
import {
  FILE_REQUIRED_CODE,
  getEnabledKnowledgeDocuments,
  getKnowledgeDatasets,
  getKnowledgeFileChunks,
  getKnowledgeFiles,
  uploadKnowledgeFile,
} from "./knowledgeApi";

const robot = "HU_Q73_01_001";
const service = "/tivra-knowledge/v1/agent/datasets";
const upload = `POST ${service}/:group/files/upload-and-parse`;
const selection = `GET ${service}/use-datasets`;
let cloud: Cloud;

beforeAll(async () => {
  cloud = await startTestCloud();
  return cloud.stop;
});
beforeEach(() => {
  cloud.knowledge.manner.parseMs = 0;
  for (const endpoint of [upload, selection, `GET ${service}`]) cloud.recover(endpoint);
  useToastStore.setState({ toast: undefined });
});

const send = (content: string, name = "访客 guide.txt") => {
  vi.spyOn(files, "readBytes").mockResolvedValue(new TextEncoder().encode(content));
  const [museum] = cloud.knowledge.bases.get(robot)!.groups;
  const file = { address: "file:///a", name, type: "text/plain" };
  const signal = new AbortController().signal;
  return { museum: museum!, sent: uploadKnowledgeFile({ robotSn: robot, datasetId: museum!.id, file, signal }) };
};

test("the text of an uploaded document can be read", async () => {
  const { museum, sent } = send("One.\n\n  Two. \n\n\n");
  await sent;
  const [first] = await getKnowledgeFiles(robot, museum.id);
  expect(first).toMatchObject({ name: "访客 guide.txt", status: "DONE" });
  expect(await getKnowledgeFileChunks(robot, museum.id, first!.id)).toEqual(["One.", "Two.", ""]);
});

test.each([
  ["a code and a message", () => undefined, "", { message: "The file is empty", code: FILE_REQUIRED_CODE }],
  ["only the status", () => cloud.answer(upload, { status: 400, body: {} }), "text", {}],
  [
    "a code without a message",
    () => cloud.answer(upload, { body: { code: "03019999" } }),
    "text",
    { message: "03019999" },
  ],
])("the upload of a refused document fails, recognised by %s", async (_, misbehave, content, error) => {
  misbehave();
  await expect(send(content).sent).rejects.toMatchObject(error);
  expect(useToastStore.getState().toast).toBeUndefined();
});

test("a robot that is new to the service has no groups, which is not an error", async () => {
  expect(await getKnowledgeDatasets("HU_Q73_01_777")).toEqual([]);
  expect(useToastStore.getState().toast).toBeUndefined();
});

test.each([
  ["a list", [{ id: "1", name: "A", doc_num: 2 }], [{ id: "1", name: "A", documentCount: 2 }]],
  [
    "one field of several",
    { total: 1, records: [{ id: "1", name: "A", documents: [{}, {}] }] },
    [{ documentCount: 2 }],
  ],
  ["nothing", null, []],
  ["a name that is an object", [{ id: "1", name: { en: "A" } }], [{ name: "" }]],
])("groups can come as %s", async (_, data, groups) => {
  cloud.answer(`GET ${service}`, { body: { code: "00000000", data } });
  expect(await getKnowledgeDatasets(robot)).toMatchObject(groups);
});

test.each([
  ["null", { datasets: [{ id: "1" }], use_documents: null }, { datasetIds: ["1"], documentIds: [] }],
  ["no data", undefined, { datasetIds: [], documentIds: [] }],
  ["an object instead of a list", { datasets: {} }, undefined],
])("what the app reads as the selection if the service answers with %s", async (_, data, expected) => {
  cloud.answer(selection, { body: { code: "00000000", data } });
  const read = getEnabledKnowledgeDocuments(robot);
  if (expected) expect(await read).toEqual(expected);
  else await expect(read).rejects.toThrow();
});

test("a web page instead of a reply does not count as an empty list", async () => {
  cloud.answer(`GET ${service}`, { body: "<html>" });
  await expect(getKnowledgeDatasets(robot)).rejects.toThrow();
  cloud.answer(selection, { body: "<html>" });
  await expect(getEnabledKnowledgeDocuments(robot)).rejects.toThrow();
});

test("a wrong token is refused", async () => {
  const { tivraKnowledgeApiToken } = settings;
  Object.assign(settings, { tivraKnowledgeApiToken: "other" });
  await expect(getKnowledgeDatasets(robot)).rejects.toMatchObject({ status: 401 });
  Object.assign(settings, { tivraKnowledgeApiToken });
});

import type { Call, Handler, Reply, Service } from "../../service";
import { requireAppToken } from "../apiToken";
import { readForm } from "../form";
import { createDocument, createGroup, DEFAULT_GROUP, type Document, type Group, initialGroups } from "./groups";

type Base = { groups: Group[]; enabled: { groups: string[]; documents: string[] } };

const ok = (data: unknown = null): Reply => ({ body: { code: "00000000", message: "", data } });
const refuse = (status: number, code: string, message: string): Reply => ({ status, body: { code, message } });
const NO_GROUPS = refuse(404, "03040201", "This robot has no datasets");
const NO_DOCUMENT = refuse(404, "03040301", "No such document");
const MOST_ENABLED = 5;

/** Times as the service writes them: in UTC, but without naming a time zone. */
const timeOf = (ms: number) => new Date(ms).toISOString().slice(0, 19).replace("T", " ");
const idsOf = (list: unknown) => (Array.isArray(list) ? list.map((element) => String(element?.id)) : []);
/** A document without text, such as a scanned page, can't be used. */
const stateOf = ({ text, parsedAt }: Document) => {
  if (parsedAt > Date.now()) return { status: "RUNNING" };
  return text.trim() ? { status: "DONE" } : { status: "FAIL", progress_msg: "No text was found in this document" };
};

/**
 * The documents that each robot uses for its answers, in groups. Tests may change `bases`. `manner.parseMs` is the time
 * that the service takes to read a document.
 */
export function createKnowledge() {
  const manner = { parseMs: 4_000 };
  const bases = new Map<string, Base>();
  bases.set("HU_Q73_01_001", createBase());

  const robotOf = ({ query, body }: Call) => String(query.get("robot_sn") ?? body?.robot_sn ?? "");
  /** Handles calls for robots that have documents. */
  const within =
    (handle: (base: Base, call: Call) => Reply | Promise<Reply>): Handler =>
    (call) => {
      const base = bases.get(robotOf(call));
      return base ? handle(base, call) : NO_GROUPS;
    };
  const withGroup = (handle: (group: Group, call: Call, base: Base) => Reply) =>
    within((base, call) => {
      const group = base.groups.find(({ id }) => id === call.params.group);
      return group ? handle(group, call, base) : NO_GROUPS;
    });

  const service: Service = {
    "POST /v1/agent/context/resolve": (call) => {
      const robot = robotOf(call);
      if (!bases.has(robot))
        bases.set(robot, { groups: [createGroup(DEFAULT_GROUP)], enabled: { groups: [], documents: [] } });
      return ok({ robot_sn: robot });
    },
    "GET /v1/agent/datasets/use-datasets": within(({ enabled }) =>
      ok({
        use_all_documents: 0,
        datasets: enabled.groups.map((id) => ({ id })),
        use_documents: enabled.documents.map((id) => ({ id })),
      }),
    ),
    "POST /v1/agent/datasets/use-datasets": within((base, { body }) => {
      const enabled = { groups: idsOf(body.datasets), documents: idsOf(body.use_documents) };
      const known = base.groups.flatMap(({ documents }) => documents).map(({ id }) => id);
      const isGood = enabled.documents.length <= MOST_ENABLED && enabled.documents.every((id) => known.includes(id));
      if (isGood) base.enabled = enabled;
      return isGood ? ok() : refuse(400, "03010501", "These documents cannot be used together");
    }),
    "GET /v1/agent/datasets": within(({ groups }) =>
      ok({ items: groups.map(({ id, name, documents }) => ({ id, name, document_count: documents.length })) }),
    ),
    "POST /v1/agent/datasets": within((base, { body: { name } }) => {
      if (!name || base.groups.some((group) => group.name === name))
        return refuse(409, "03010202", "The name is taken");
      const group = createGroup(name);
      base.groups.push(group);
      return ok({ id: group.id, name });
    }),
    "PATCH /v1/agent/datasets/:group": withGroup((group, { body: { name } }) => {
      group.name = name;
      return ok({ id: group.id, name });
    }),
    "DELETE /v1/agent/datasets/:group": withGroup((group, _, base) => {
      base.groups = base.groups.filter((other) => other !== group);
      forget(base, group.documents);
      base.enabled.groups = base.enabled.groups.filter((id) => id !== group.id);
      return ok();
    }),
    "GET /v1/agent/datasets/:group/files": withGroup(({ documents }) =>
      ok(
        documents.map((document) => ({
          id: document.id,
          name: document.name,
          size: document.size,
          create_time: timeOf(document.uploadedAt),
          ...stateOf(document),
        })),
      ),
    ),
    "POST /v1/agent/datasets/:group/files/upload-and-parse": async (call) => {
      const { texts, file } = await readForm(call);
      const group = bases.get(texts.robot_sn ?? "")?.groups.find(({ id }) => id === call.params.group);
      if (!group) return NO_GROUPS;
      if (!file?.bytes.length) return refuse(400, "03010301", "The file is empty");
      // The simulator can only read plain text.
      const text = file.type === "text/plain" ? file.bytes.toString() : `This is what ${file.name} says.`;
      const document = createDocument(file.name, text, Date.now(), manner.parseMs);
      group.documents.unshift(document);
      return ok({ id: document.id });
    },
    "GET /v1/agent/datasets/:group/files/:document/download": withGroup(({ documents }, { params }) => {
      const document = documents.find(({ id }) => id === params.document);
      if (!document) return NO_DOCUMENT;
      const chunks = document.text.split(/\n{2,}/).map((content) => ({ content }));
      return ok({ document_id: document.id, document_name: document.name, chunk_count: chunks.length, chunks });
    }),
    "DELETE /v1/agent/datasets/:group/files/:document": withGroup((group, { params }, base) => {
      const document = group.documents.find(({ id }) => id === params.document);
      if (!document) return NO_DOCUMENT;
      group.documents = group.documents.filter((other) => other !== document);
      forget(base, [document]);
      return ok();
    }),
  };
  return { service: requireAppToken(["/tivra-knowledge", "/tivra-knowledge-beta"], service), bases, manner };
}

function createBase(): Base {
  const groups = initialGroups();
  const [museum] = groups;
  return {
    groups,
    enabled: { groups: [museum!.id], documents: museum!.documents.slice(0, 2).map(({ id }) => id) },
  };
}

/** Removes deleted documents from those that the robot uses. */
function forget({ enabled }: Base, documents: Document[]) {
  enabled.documents = enabled.documents.filter((id) => documents.every((document) => document.id !== id));
}

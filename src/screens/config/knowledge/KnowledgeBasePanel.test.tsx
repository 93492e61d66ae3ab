import { act, fireEvent, render, screen, within } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";

import { OverlayHost } from "@/core/overlays/Overlay";
import { useToastStore } from "@/core/overlays/toastApi";
import { useRobotStore } from "@/robot-link";

import { pause } from "../../../../simulator/pause";
import { type Cloud, startTestCloud } from "../../../../vitest.cloud";
import { KnowledgeBasePanel } from "./KnowledgeBasePanel";

const robot = "HU_Q73_01_001";
const service = "/tivra-knowledge/v1/agent/datasets";
let cloud: Cloud;

beforeEach(async () => {
  cloud = await startTestCloud();
  useRobotStore.getState().report({ accid: robot });
  useToastStore.setState({ toast: undefined });
  return cloud.stop;
});

async function open() {
  render(
    <OverlayHost>
      <KnowledgeBasePanel />
    </OverlayHost>,
  );
  await screen.findByText("Getting started, part 1.pdf");
}
const press = (name: string, role = "button") => fireEvent.click(screen.getByRole(role, { name }));
const says = (text: string) => vi.waitFor(() => expect(useToastStore.getState().toast?.title).toBe(text));
const groups = () => cloud.knowledge.bases.get(robot)!.groups;
const groupCalled = (name: string) => groups().find((group) => group.name === name)!;
const row = (name: string) => within(screen.getByRole("row", { name }));

/** Delays the document lists of these groups, in milliseconds. */
const slowDown = (delays: Record<string, number>) =>
  cloud.answer(`GET ${service}/:group/files`, async ({ params }) => {
    const group = groups().find(({ id }) => id === params.group)!;
    await pause(delays[group.name] ?? 0);
    return { body: { data: group.documents.map(({ id, name }) => ({ id, name })) } };
  });

test("if two bins are pressed while documents are still being counted, the second group is deleted", async () => {
  await open();
  slowDown({ Museum: 200 });
  press("Manage");
  press("Delete: Museum");
  press("Delete: Training library");
  await screen.findByText("This group cannot be restored once deleted. Confirm the deletion.");
  await act(() => pause(300));
  press("Delete");
  await says("Group deleted");
  expect(groups().map(({ name }) => name)).toEqual(["Museum", "default_kb", "Sales"]);
  expect(screen.queryByText("Group Management")).toBeNull();
});

test("the documents of a deleted group no longer count towards the limit of five", async () => {
  const base = cloud.knowledge.bases.get(robot)!;
  const { documents } = groupCalled("Sales");
  base.enabled = { groups: [groupCalled("Sales").id], documents: documents.slice(0, 5).map(({ id }) => id) };
  await open();
  const enable = () => fireEvent.click(row("Getting started, part 1.pdf").getByText("Enable"));
  enable();
  await says("You can enable up to 5 documents at a time. Disable another one first.");
  press("Manage");
  press("Delete: Sales");
  await screen.findByText(/This group contains 12 documents/);
  press("Delete");
  await says("Group deleted");
  await screen.findByText("Getting started, part 1.pdf");
  enable();
  await row("Getting started, part 1.pdf").findByText("Enabled");
  expect(base.enabled).toEqual({
    groups: [groupCalled("default_kb").id],
    documents: [groupCalled("default_kb").documents[0]!.id],
  });
});

test("a dialog about a document stays open when the deletion of another one ends", async () => {
  await open();
  press("Sales", "tab");
  await screen.findByText("Price list 1.docx");
  cloud.delay(100);
  press("Delete: Price list 1.docx");
  press("Delete");
  press("Delete: Price list 2.docx");
  await vi.waitFor(() => expect(groupCalled("Sales").documents).toHaveLength(11));
  await screen.findByText("11 items");
  press("Delete");
  await screen.findByText("10 items");
  await vi.waitFor(() => expect(screen.queryByText("Price list 2.docx")).toBeNull());
});

test("the list of groups can be closed while it is loaded again", async () => {
  await open();
  press("Manage");
  press("Rename: Sales");
  const field = within(screen.getByRole("alertdialog")).getByRole("textbox") as HTMLInputElement;
  expect(field.value).toBe("Sales");
  fireEvent.change(field, { target: { value: "Shop" } });
  cloud.answer(`GET ${service}`, undefined);
  press("OK");
  await screen.findByText("Group Management");
  press("Cancel");
  expect(screen.queryByText("Group Management")).toBeNull();
});

test("documents that load late are never shown in another group", async () => {
  await open();
  slowDown({ Museum: 200 });
  press("Museum", "tab");
  press("Sales", "tab");
  await screen.findByText("Price list 1.docx");
  await act(() => pause(300));
  expect(screen.queryByText("Visitor guide 2027.pdf")).toBeNull();
  expect(screen.getByText("12 items")).toBeTruthy();
  // Each group still has its own number of documents.
  expect(screen.getAllByRole("tab").map(({ textContent }) => textContent)).toEqual([
    "Defaul…Default3",
    "Museum4",
    "Sales12",
    "Traini…0",
  ]);
});

test("a document can be uploaded even if another group was selected while it was picked", async () => {
  await open();
  press("Museum", "tab");
  await screen.findByText("Visitor guide 2027.pdf");
  press("Upload Document");
  press("Sales", "tab");
  const files = [new File(["The shop opens at ten."], "Shop.txt", { type: "text/plain" })];
  fireEvent.change(document.querySelector("input[type=file]")!, { target: { files } });
  await screen.findByText("Confirm Upload");
});

test.each([
  ["Sales", "This group name already exists. Use another one."],
  ["Default Group", "Group names cannot contain spaces"],
  ["default_kb", "This group name already exists. Use another one."],
  [" Guides ", "Group created"],
])("a new group called %j: %s", async (name, text) => {
  await open();
  press("Create Group");
  fireEvent.change(within(screen.getByRole("alertdialog")).getByRole("textbox"), { target: { value: name } });
  press("OK");
  await says(text);
  const isCreated = text === "Group created";
  expect(!!screen.queryByRole("alertdialog")).toBe(!isCreated);
  expect(screen.queryByRole("tab", { name: "Guides", selected: true }) !== null).toBe(isCreated);
});

test("a robot that is new to the service gets its default group first", async () => {
  useRobotStore.getState().report({ accid: "HU_Q73_01_777" });
  render(<KnowledgeBasePanel />);
  await screen.findByText("No files");
  expect(screen.getByRole("tab", { name: "Default Group", selected: true })).toBeTruthy();
  const calls = cloud.received.map(({ method, path }) => `${method} ${path.split("/agent/")[1]}`);
  expect(calls.slice(0, 3)).toEqual(["GET datasets", "POST context/resolve", "GET datasets"]);
  expect(calls.slice(3).toSorted()).toEqual([
    `GET datasets/${cloud.knowledge.bases.get("HU_Q73_01_777")!.groups[0]!.id}/files`,
    "GET datasets/use-datasets",
  ]);
});

test("if the selection cannot be loaded, the user is told, and no document can be enabled until it is there", async () => {
  cloud.answer(`GET ${service}/use-datasets`, { status: 500 });
  render(<KnowledgeBasePanel />);
  await screen.findByText("Failed to load the page");
  expect(screen.queryByText("Enable")).toBeNull();
  cloud.recover(`GET ${service}/use-datasets`);
  press("Reload");
  expect(await screen.findAllByText("Enable")).toHaveLength(3);
});

import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";

import { type Simulated, startSimulated, toastNow } from "@/content/run/simulated";
import { OverlayHost } from "@/core/overlays/Overlay";
import { useToastStore } from "@/core/overlays/toastApi";

import { ConfigScreen } from "../ConfigScreen";

const identity = "/tivra-manage/v1/agent/robots/:robot/identity";
const setVoice = "request_voice_enabled";
const setWord = "request_audio_set_wakeup_word";
let simulated: Simulated;

beforeAll(async () => {
  // jsdom has no media player.
  Object.assign(HTMLMediaElement.prototype, { pause() {}, load() {}, play: async () => {} });
  simulated = await startSimulated();
});
afterAll(() => simulated.stop());

beforeEach(async () => {
  const { robot, cloud } = simulated;
  for (const title of [setVoice, setWord, "request_voice_config"]) robot.recover(title);
  for (const method of ["GET", "PUT"]) cloud.recover(`${method} ${identity}`);
  robot.change({ voice_enabled: true, voice_command: false, wake_word: "星星你好", internet_online: "0" });
  cloud.knowledge.bases.clear();
  cloud.identities.identities.clear();
  useToastStore.setState({ toast: undefined });
  open();
  await screen.findByText("星星你好");
  await screen.findByText("In use");
});

const open = () =>
  render(
    <OverlayHost>
      <ConfigScreen />
    </OverlayHost>,
  );

const says = (text: string) => vi.waitFor(() => expect(toastNow()).toBe(text));
const isOn = (name: string) => screen.queryByRole("switch", { name })?.getAttribute("aria-checked");
const press = (role: string, name: string) => fireEvent.click(screen.getByRole(role, { name }));
/** Selects a voice as soon as the previous change is finished. */
async function choose(voice: string) {
  const button = screen.getByRole("button", { name: `Select: ${voice}` });
  await vi.waitFor(() => expect(button.getAttribute("aria-disabled")).not.toBe("true"));
  fireEvent.click(button);
}

test("if the robot does not switch its voice off, the user is told, and the switch stays on", async () => {
  simulated.robot.answer(setVoice, { enabled: true });
  press("switch", "Voice Interaction");
  await says("Failed to disable robot interaction");
  expect(isOn("Voice Interaction")).toBe("true");
});

test("if the voice settings cannot be read, the user is told, and they are read over the next link", async () => {
  cleanup();
  simulated.robot.answer("request_voice_config", undefined);
  open();
  await says("Failed to get voice config");
  simulated.robot.recover("request_voice_config");
  simulated.robot.drop();
  await vi.waitFor(() => expect(isOn("Voice Interaction")).toBe("true"));
});

test("the switches follow the robot while it is online", async () => {
  act(() => simulated.robot.change({ internet_online: "1", voice_command: true }));
  await vi.waitFor(() => expect(isOn("Continuous Commands")).toBe("true"), 5_000);
});

test.each([
  ["Hello", "The wake word can only contain Chinese characters", "星星你好"],
  ["你 好", "The wake word can only contain Chinese characters", "星星你好"],
  [
    "你你好好",
    "The current wake word recognition score is low and may fail to wake or trigger accidentally. Try a different phrase.",
    "星星你好",
  ],
  [" 旅游达人 ", "Wake word updated", "旅游达人"],
])("the wake word %j: %s", async (word, text, kept) => {
  press("button", "Wake Word");
  const field = screen.getByRole("textbox") as HTMLInputElement;
  expect(field.value).toBe("星星你好");
  fireEvent.change(field, { target: { value: word } });
  press("button", "OK");
  await says(text);
  expect(simulated.robot.state.wake_word).toBe(kept);
  expect(!!screen.queryByRole("alertdialog")).toBe(kept === "星星你好");
  if (kept !== word.trim()) return;
  expect(simulated.robot.received.at(-1)?.data).toEqual({ word: kept, pinyin: "lv3 you2 da2 ren2" });
});

test("a change of the voice keeps the rest of the robot's record", async () => {
  const { find } = simulated.cloud.identities;
  const before = find("HU_Q73_01_001");
  press("button", "Select: Serena");
  await says("Voice changed. It will take effect from the next voice response.");
  expect(find("HU_Q73_01_001")).toEqual({ ...before, voice: "Serena" });
});

test.each(["<html>", { code: "03010009", message: "No" }])(
  "the user is told if a voice was not changed: %j",
  async (body) => {
    simulated.cloud.answer(`PUT ${identity}`, { body });
    press("button", "Select: Serena");
    await says("Failed to change voice. Please try again shortly.");
  },
);

test("a reply that is not a record is never written back", async () => {
  const { cloud } = simulated;
  const written = () => cloud.received.filter(({ method }) => method === "PUT").length;
  const before = written();
  cloud.answer(`GET ${identity}`, { body: { data: {} } });
  cleanup();
  open();
  await screen.findByText("Collapse");
  expect(screen.queryByText("In use")).toBeNull();
  for (const body of [
    { data: {} },
    { message: "Busy" },
    "<html>",
    { code: "03010001", message: "No" },
    { code: "00000000", message: "", data: null },
  ]) {
    cloud.answer(`GET ${identity}`, { body });
    useToastStore.setState({ toast: undefined });
    await choose("Serena");
    await says("Failed to change voice. Please try again shortly.");
  }
  expect(written()).toBe(before);

  cloud.answer(`GET ${identity}`, { body: { code: "00000000", data: {} } });
  await choose("Serena");
  await says("Voice changed. It will take effect from the next voice response.");
  expect(cloud.identities.find("HU_Q73_01_001")).toEqual({ robot_acc: "HU_Q73_01_001", voice: "Serena" });
});

import { beforeEach, expect, test, vi } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { createTalk } from "./createTalk";

type Call = "permission" | "mic off" | "recorder" | "recorder end" | "chunk" | "finish" | "mic on";

/** A robot and a microphone. Each of their answers can be delayed, or made to fail. */
function stage() {
  const calls: string[] = [];
  const sent: number[] = [];
  const failures: Call[] = [];
  const awaited: Partial<Record<Call, () => void>> = {};
  const held = new Set<Call>();
  let say: (samples: Float32Array, rate: number) => void = () => {};
  const recorders = { running: 0 };

  async function answer(name: Call) {
    calls.push(name);
    const fails = failures.includes(name) && !!failures.splice(failures.indexOf(name), 1);
    if (held.has(name)) await new Promise<void>((resolve) => (awaited[name] = resolve));
    if (fails) throw new Error(`no ${name}`);
  }
  const talk = createTalk({
    recorder: {
      askPermission: () => answer("permission").then(() => true),
      async start(_, onSamples) {
        await answer("recorder");
        recorders.running++;
        say = onSamples;
        return () => {
          recorders.running--;
          if (failures.includes("recorder end")) throw new Error("no recorder end");
        };
      },
    },
    panel: {
      setAudioInputMicEnabled: (enabled) => answer(enabled ? "mic on" : "mic off"),
      uploadAudioInputChunk(audio) {
        const bytes = Uint8Array.from(atob(audio), (sign) => sign.charCodeAt(0));
        sent.push(...new Int16Array(bytes.buffer));
        return answer("chunk");
      },
      finishAudioInputRecording: () => answer("finish"),
    },
    isConnected: () => true,
    onChange() {},
  });
  return {
    ...talk,
    calls,
    sent,
    recorders,
    fail: (...names: Call[]) => failures.push(...names),
    holdBack: (name: Call) => held.add(name),
    goOn(name: Call) {
      held.delete(name);
      awaited[name]?.();
    },
    /** Speaks for this many tenths of a second. The samples form a slowly falling line. */
    speak(tenths: number) {
      for (let i = 0; i < tenths; i++) {
        const from = spoken;
        say(
          Float32Array.from({ length: 1_600 }, (_, k) => -(from + k) / 32_768),
          16_000,
        );
        spoken += 1_600;
      }
    },
  };
}
let spoken = 0;
const settled = () => new Promise((resolve) => setTimeout(resolve, 5));
const toast = () => useToastStore.getState().toast?.title;

beforeEach(async () => {
  await i18n.changeLanguage("en");
  useToastStore.setState({ toast: undefined });
  spoken = 0;
});

test("speech during an upload is sent as the next chunk, complete and in order", async () => {
  const it = stage();
  it.handlePressIn();
  await vi.waitFor(() => expect(it.recorders.running).toBe(1));
  it.holdBack("chunk");
  it.speak(10);
  it.goOn("chunk");
  await settled();
  it.handlePressOut();
  await vi.waitFor(() => expect(it.calls.at(-1)).toBe("mic on"));
  expect(it.calls).toEqual(["permission", "mic off", "recorder", "chunk", "chunk", "finish", "mic on"]);
  expect(it.sent).toHaveLength(16_000);
  expect(it.sent.findIndex((sample, i) => sample !== 0 - i)).toBe(-1);
  expect(toast()).toBe("Voice conversation ended");
  expect(it.recorders.running).toBe(0);
});

test.each<[Call, string[]]>([
  ["permission", ["permission"]],
  ["mic off", ["permission", "mic off", "mic on"]],
  ["recorder", ["permission", "mic off", "recorder", "mic on"]],
])("released while it waits for %s: everything is undone without a message", async (name, calls) => {
  const it = stage();
  it.holdBack(name);
  it.handlePressIn();
  await vi.waitFor(() => expect(it.calls.at(-1)).toBe(name));
  it.handlePressOut();
  it.goOn(name);
  await settled();
  expect(it.calls).toEqual(calls);
  expect([it.recorders.running, toast()]).toEqual([0, undefined]);
});

test("a press that comes while the previous one is being undone starts afterwards", async () => {
  const it = stage();
  it.holdBack("mic on");
  it.holdBack("mic off");
  it.handlePressIn();
  await settled();
  it.handlePressOut();
  it.goOn("mic off");
  await settled();
  it.handlePressIn();
  await settled();
  expect(it.recorders.running).toBe(0);
  it.goOn("mic on");
  await vi.waitFor(() => expect(it.recorders.running).toBe(1));
  expect(it.calls).toEqual(["permission", "mic off", "mic on", "permission", "mic off", "recorder"]);
});

test.each<[Call, string[]]>([
  ["mic off", ["permission", "mic off", "mic on"]],
  ["recorder", ["permission", "mic off", "recorder", "mic on"]],
])("if %j fails, the user is told, and the robot's microphone is not left off", async (failure, calls) => {
  const it = stage();
  it.fail(failure);
  it.handlePressIn();
  await settled();
  expect(it.calls).toEqual(calls);
  expect(toast()).toBe("Failed to start voice input");
});

test("if the recorder fails to stop, the robot's microphone is still switched on, and the button is ready", async () => {
  const it = stage();
  it.fail("recorder end");
  for (const hold of [1, 2]) {
    it.handlePressIn();
    await vi.waitFor(() => expect(it.recorders.running).toBe(1));
    it.handlePressOut();
    await settled();
    expect(it.calls.filter((call) => call === "mic on")).toHaveLength(hold);
  }
  expect(toast()).toMatch("Failed to send voice input");
});

test("after a lost chunk, nothing more is sent", async () => {
  const it = stage();
  it.handlePressIn();
  await vi.waitFor(() => expect(it.recorders.running).toBe(1));
  it.speak(1);
  await settled();
  it.fail("chunk");
  it.speak(1);
  await settled();
  expect(toast()).toMatch("Failed to send voice input");
  it.speak(3);
  it.handlePressOut();
  await settled();
  expect(it.calls.slice(3)).toEqual(["chunk", "chunk", "mic on"]);
});

test("a recording shorter than a fifth of a second is rejected", async () => {
  const it = stage();
  it.handlePressIn();
  await vi.waitFor(() => expect(it.recorders.running).toBe(1));
  it.speak(1);
  it.handlePressOut();
  await settled();
  expect(it.calls).not.toContain("finish");
  expect(toast()).toMatch("Recording is too short");
});

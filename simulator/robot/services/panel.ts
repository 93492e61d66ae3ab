import type { Service } from "../../service";
import { toWav } from "../../wav";
import { ownCertificate } from "./certificate";
import type { Host } from "./host";

const RATE = 16_000;

const page = (count: number) => `<!doctype html><meta charset="utf-8"><title>Robot panel</title>
<body style="font:18px sans-serif;background:#0a0b0f;color:#f5f5f5;padding:24px"><h1>What the robot was told</h1>
${count ? "" : "<p>Nothing yet. The app may talk to it from now on."}
${Array.from({ length: count }, (_, i) => `<p><audio controls src="/recordings/${i + 1}.wav"></audio>`).join("")}`;

/** Receives speech from the tablet, instead of the robot's own microphone, and stores it so that it can be played. */
export async function startPanel(host: Host) {
  /** Whether the robot uses its own microphone. */
  const microphone = { isOn: true };
  const recordings: Buffer[] = [];
  let pieces: Buffer[] = [];
  const refusal = (message: string) => ({ status: 400, body: { message } });

  const service: Service = {
    "POST /api/audio-input/mic": ({ body }) => {
      if (typeof body?.enabled !== "boolean") return refusal("enabled is missing");
      microphone.isOn = body.enabled;
      // An unfinished recording is dropped.
      if (microphone.isOn) pieces = [];
      return { body: { enabled: microphone.isOn } };
    },
    "POST /api/audio-input/recording/chunk": ({ body }) => {
      const { sample_rate, channels, format, audio_b64 } = body ?? {};
      if (microphone.isOn) return refusal("The robot's microphone is on");
      if (sample_rate !== RATE || channels !== 1 || format !== "pcm16le") return refusal("Unknown sound");
      const piece = Buffer.from(String(audio_b64), "base64");
      if (!piece.length || piece.length % 2) return refusal("No whole samples");
      pieces.push(piece);
      return { body: { result: "success" } };
    },
    "POST /api/audio-input/recording/finish": () => {
      if (!pieces.length) return refusal("Nothing was said");
      recordings.push(toWav(Buffer.concat(pieces), RATE));
      pieces = [];
      return { body: { result: "success" } };
    },
    "GET /": () => ({ headers: { "Content-Type": "text/html" }, body: page(recordings.length) }),
    "GET /recordings/:number.wav": ({ params }) => {
      const body = recordings[Number(params.number) - 1];
      return body ? { headers: { "Content-Type": "audio/wav" }, body } : { status: 404 };
    },
  };
  return { ...(await host(service, 8091, ownCertificate())), microphone, recordings };
}

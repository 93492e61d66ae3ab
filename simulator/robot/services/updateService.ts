import type { Call, Service } from "../../service";
import type { Host } from "./host";

/** What an installation needs from the robot. */
type Upgradable = {
  /** Drops every connection, and comes back after `awayMs`. The robot then reports `version`. */
  restart(version: string, awayMs: number): Promise<void>;
};
type Job = { step: 1 | 2; version: string; startedAt: number };

/**
 * Downloads, installs and restarts like the robot's own service. Change `pace` to make it faster, or make it fail, for
 * example with `answer("POST /install", { status: 500 })`.
 */
export async function startUpdateService(host: Host, robot: Upgradable) {
  const pace = { downloadMs: 12_000, installMs: 8_000, restartMs: 6_000 };
  let job: Job | undefined;

  const progress = ({ step, startedAt }: Job) => {
    const duration = step === 1 ? pace.downloadMs : pace.installMs;
    return Math.min(100, Math.floor(((Date.now() - startedAt) / duration) * 100));
  };
  const isDownloaded = () => job?.step === 1 && progress(job) === 100;

  function download({ body }: Call) {
    const version = /name="url"\s+https?:\S+\/(\S+?)(\.[a-z]+)?\s/.exec(String(body))?.[1];
    if (!version) return { status: 400, body: { message: "No package address" } };
    job = { step: 1, version, startedAt: Date.now() };
    return { body: {} };
  }
  function install(version: string) {
    job = { step: 2, version, startedAt: Date.now() };
    // Waits another second, so that the app sees the full progress bar.
    setTimeout(restart, pace.installMs + 1_000, version);
  }
  async function restart(version: string) {
    if (isStopped) return;
    server.stop();
    await robot.restart(version.slice(version.lastIndexOf("-") + 1), pace.restartMs);
    job = undefined;
    if (!isStopped) await server.start();
  }

  const service: Service = {
    "POST /download": download,
    /** Installs the package as soon as it is downloaded. */
    "POST /upgrade": (call) => {
      const reply = download(call);
      if (!reply.status) setTimeout(() => install(job!.version), pace.downloadMs);
      return reply;
    },
    "POST /install": () => {
      if (!job || !isDownloaded()) return { status: 409, body: { message: "Nothing to install" } };
      install(job.version);
      return { body: {} };
    },
    "GET /upgrade_state": () => ({
      body: job ? { step: job.step, process: progress(job), version: job.version } : { step: 0 },
    }),
  };

  let isStopped = false;
  const server = await host(service, 8080);
  return {
    ...server,
    pace,
    stop: () => {
      isStopped = true;
      server.stop();
    },
  };
}

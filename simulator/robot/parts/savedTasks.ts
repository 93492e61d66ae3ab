import type { Data } from "./part";

export type TaskNode = { id: string; type: string; params: Data };
/** `modified` is the time of the latest change, in seconds since 1970. */
export type SavedTask = { name: string; active: boolean; modified: number; workflow: Data };

const slowly = { speed_label: "缓慢", rate_hz: 10 };
const forward = (metres: number) => ["walk", { x: 1, y: 0, yaw: 0, duration: metres, ...slowly }] as const;
const turn = (degrees: number) =>
  ["walk", { x: 0, y: 0, yaw: 1, duration: (degrees * Math.PI) / 180, ...slowly }] as const;
const disco = ["dance_run", { rc_mapping: "disco_fever", display_name: "Disco Fever", duration: "00:16" }] as const;
const wave = ["action_run", { name: "wave", display_name: "Wave", duration: "00:04" }] as const;

type Step = readonly [type: string, params: Data];
function task(name: string, savedOn: string, start: Data, steps: Step[], active = false): SavedTask {
  const nodes = [["start", start] as Step, ...steps].map(([type, params], i) => ({
    id: i === 0 ? "start" : `${name}-${i}`,
    type,
    position: { x: 100 + i * 180, y: 160 },
    params,
  }));
  const edges = nodes.slice(1).map(({ id }, i) => ({ source: nodes[i]!.id, target: id, kind: "flow" }));
  const workflow = { version: 1, name, active, nodes, edges };
  return { name, active, modified: Date.parse(savedOn) / 1_000, workflow };
}

const daily = { enabled: "0", run_at: "09:00", repeat: "daily" };
const byHand = (config: Data) => ({ ...daily, ui_trigger_type: "manual", ui_trigger_config: config });
const timed = (config: Data) => ({
  enabled: "1",
  run_at: config.time,
  repeat: config.mode === "单日触发" ? "once" : "daily",
  ui_trigger_type: "timed",
  ui_trigger_config: config,
});

/**
 * Some of these can't be made with the app's editor, or are unusual: one with a gamepad trigger, one by an older app,
 * and a very long one.
 */
export const initialTasks = () => [
  task(
    "Welcome the guests",
    "2026-12-30T18:42:07Z",
    byHand({ method: "控制台触发" }),
    [forward(3), disco, turn(90), wave],
    true,
  ),
  task(
    "Morning exercise",
    "2026-12-28T07:55:31Z",
    timed({ mode: "重复触发", frequency: "自定义", weekdays: [1, 2, 3, 4, 5], time: "08:30", date: "2026-12-28" }),
    [wave, ["action_run", { name: "jumping_jack", display_name: "Jumping Jack", duration: "00:08" }]],
  ),
  task(
    "Evening round through the showroom",
    "2026-12-29T20:10:12Z",
    byHand({ method: "手柄按钮触发", key: "A键", frequency: "长按" }),
    [forward(2), turn(180), forward(2)],
  ),
  task("New Year", "2026-12-19T09:03:44Z", timed({ mode: "单日触发", date: "2027-01-01", time: "00:00" }), [disco]),
  task("Shop opening", "2026-03-02T08:00:00Z", daily, [forward(1), ["dance_run", { rc_mapping: "tai_chi" }]]),
  task(
    "The long way",
    "2026-02-01T08:00:00Z",
    byHand({ method: "控制台触发" }),
    Array.from({ length: 100 }, (_, i) => (i % 2 ? turn(30) : forward(1))),
  ),
];

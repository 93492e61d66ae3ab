import { type App, type Scenes } from "./scene";

const route = "SmartTask";
const welcome = `${route}?mode=edit&href=${encodeURIComponent("Welcome the guests")}`;
const when = /^(When|当发生)$/;
const save = /^(Save|保存)$/;
const action = /^(Action|操作)$/;
const move = /^(Move|移动)/;
const manual = /^(Manual Trigger|手动触发)/;

async function makeTask({ press }: App) {
  await press(when);
  await press(manual);
  await press(save);
}

export const smartTaskScenes: Scenes = {
  "smart-task-trigger": { route, steps: ({ press }) => press(when) },
  "smart-task-manual": {
    route,
    async steps({ press }) {
      await press(when);
      await press(manual);
    },
  },
  "smart-task-actions": {
    route,
    async steps(app) {
      await makeTask(app);
      await app.press(action);
    },
  },
  "smart-task-move": {
    route,
    async steps(app) {
      await makeTask(app);
      await app.press(action);
      await app.press(move);
      await app.press(/^(Direction|方向)$/);
    },
  },
  "smart-task-turn": { route: welcome, steps: ({ press }) => press(/^(Turn|转向)/) },
  "smart-task-editor": { route: welcome },
  "smart-task-export": { route: welcome, steps: ({ press }) => press(/^(Export|导出任务)$/) },
  "smart-task-running": {
    route: welcome,
    async steps({ press }) {
      await press(/^(Try on Robot|真机试运行)$/);
      await press(/^(Start Now|立即开始)$/);
    },
  },
};

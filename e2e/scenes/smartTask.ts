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

const task = (name: string) => `${route}?mode=edit&href=${encodeURIComponent(name)}`;
const pressHead = ({ page }: App) =>
  page
    .getByRole("button", { name: /^(Trigger|触发器)/ })
    .last()
    .click();

/** A stored draft with cards that the app can't create itself: only drafts of other versions have them. */
export const speechDraft = {
  workflow: {
    name: "Talk",
    trigger: { id: "101", type: "trigger", title: "手动触发", details: ["手动点击触发"], iconBg: "#903BE5" },
    branches: [
      {
        id: "100",
        label: "分支1",
        triggerDetails: ["手柄按钮触发", "B键", "长按"],
        actions: [
          { id: "102", type: "custom_voice", title: "", details: ["知性女生", "Welcome!"], iconBg: "#1AC49F" },
          {
            id: "103",
            type: "dialogue",
            title: "",
            details: ["18分钟", "温柔女生", "Hey，Robot", "连续指令"],
            iconBg: "#1AC49F",
          },
        ],
      },
    ],
  },
  branchManualConfigs: { "100": { method: "手柄按钮触发", key: "B键", frequency: "长按" } },
};
/** This function runs in the browser, so it cannot use anything else from this file. */
export const storeDraft = (state: object) =>
  localStorage.setItem("workflow-draft", JSON.stringify({ state, version: 0 }));
const prepare = ({ page }: App) => page.addInitScript(storeDraft, speechDraft);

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
  "smart-task-turn": {
    route,
    async steps(app) {
      await makeTask(app);
      await app.press(action);
      await app.press(/^(Turn|转向)/);
    },
  },
  "smart-task-editor": { route: welcome },
  "smart-task-view": { route: welcome.replace("mode=edit&", "") },
  "smart-task-export": { route: welcome, steps: ({ press }) => press(/^(Export|导出任务)$/) },
  "smart-task-running": {
    route: welcome,
    async steps({ press }) {
      await press(/^(Try on Robot|真机试运行)$/);
      await press(/^(Start Now|立即开始)$/);
    },
  },
  "smart-task-once": { route: task("New Year"), steps: pressHead },
  "smart-task-weekly": { route: task("Morning exercise"), steps: pressHead },
  "smart-task-voice": { route, prepare, steps: ({ press }) => press(/^(Custom Voice|自定义语音)/) },
  "smart-task-dialogue": { route, prepare, steps: ({ press }) => press(/^(Dialogue|对话)/) },
  "smart-task-material": { route: welcome, steps: ({ press }) => press(/^(Dance|舞蹈)/) },
  "smart-task-video": {
    route: welcome,
    async steps({ press, page }) {
      await press(/^(Dance|舞蹈)/);
      await page.getByRole("button", { name: /^(Preview|播放预览).*(Disco|迪斯科)/ }).click();
    },
  },
};

import { lessonVideos } from "../../lessonVideos";
import type { Tutorial } from "./tutorials";

type Words = Tutorial["title"];

const video = (name: string) => ({ video: name, seconds: lessonVideos[name]!.seconds });

/** Joins the paragraphs. Each one is followed by the name of its picture in brackets, if it has one. */
const article = (paragraphs: Words[], pictures: string[]): Words => {
  const inLanguage = (language: 0 | 1) =>
    paragraphs.map((words, i) => words[language] + (pictures[i] ? `[${pictures[i]}]` : "\n")).join("");
  return [inLanguage(0).trim(), inLanguage(1).trim()];
};

const safePlace = article(
  [
    [
      "Keep 1.5 m clear all round. Measure from the robot’s feet, not from its hands: an arm reaches 0.7 m in a dance.",
      "四周请留出 1.5 米空间。请从机器人双脚开始测量，而非从手部：跳舞时手臂可伸出 0.7 米。",
    ],
    [
      "Choose a level, dry floor. Thick carpet, cables and door sills make a robot stumble. Roll up rugs before you start.",
      "请选择平整、干燥的地面。厚地毯、电线和门槛容易绊倒机器人，启动前请收起小地毯。",
    ],
    [
      "Keep children and pets outside the circle while the robot moves. Stay within reach of the emergency stop yourself.",
      "机器人运动时，请让儿童和宠物留在圆圈之外，并确保自己随时可以触及急停。",
    ],
    [
      "With several robots, leave 1.5 m between two of them. Start with one, then add the others.",
      "多台机器人同时运行时，彼此间距应大于 1.5 米。先启动一台，再逐台加入。",
    ],
    [
      "Is the place ready? Then go on with the lesson “From the box to the first step”.",
      "场地准备好了吗？请继续学习教程「从开箱到迈出第一步」。",
    ],
  ],
  ["space.webp", "floor", "guide/reach.webp", "pair.webp"],
);
const feetCheck = article(
  [
    [
      "Store the robot away and switch it off. Wipe both soles with a dry cloth: dust lets them slip.",
      "请先收纳机器人并关机。用干布擦拭双脚脚底：灰尘会使其打滑。",
    ],
    [
      "Turn each ankle by hand. It moves evenly and without a sound. If it doesn’t, write to the service [service@example.com].",
      "用手转动两侧踝关节，应平顺且无异响。如有异常，请联系售后 [service@example.com]。",
    ],
  ],
  ["cover-feet.webp"],
);

const zefra: Tutorial[] = [
  {
    name: "first-start",
    category: "first_use",
    title: ["From the box to the first step", "从开箱到迈出第一步"],
    day: "2026-12-22",
    cover: "cover-first-start",
    ...video("first-step"),
  },
  {
    name: "safe-place",
    category: "first_use",
    title: ["A safe place for your robot", "为机器人选择安全的场地"],
    day: "2026-12-18",
    cover: "cover-space",
    about: [
      "Five minutes that spare you a fall: how much room a robot needs, and what the floor must be like.",
      "花五分钟了解机器人需要多大空间、地面应满足哪些条件，避免跌倒。",
    ],
    hasArticle: true,
    article: safePlace,
    pictures: ["space", "floor", "reach", "pair"],
  },
  {
    name: "joysticks",
    category: "app_usage",
    title: [
      "Driving with the on-screen joysticks: turning, speed gears and a safe stop",
      "使用屏幕摇杆遥控：转向、速度档位与安全停止",
    ],
    day: "2026-12-15",
    cover: "cover-walk",
    ...video("first-step"),
  },
  {
    name: "gamepad",
    category: "accessory",
    title: ["Pairing the gamepad", "配对手柄"],
    day: "2026-12-09",
    cover: "cover-gamepad",
    about: [
      "Hold the round button in the middle for three seconds. Its ring turns white once the robot has found the gamepad.",
      "长按中间的圆形按键三秒。机器人找到手柄后，按键光圈变为白色。",
    ],
    tags: [
      ["Gamepad", "手柄"],
      ["2 minutes", "2 分钟"],
    ],
    version: "1.4.0",
  },
  {
    name: "first-dance",
    category: "app_usage",
    title: ["Your first dance in five minutes", "五分钟编出第一支舞"],
    day: "2026-11-30",
    cover: "cover-dance",
    video: "disco",
    seconds: 16,
  },
  {
    name: "feet",
    category: "maintenance",
    title: ["Monthly check: feet and ankles", "每月检查：足部与踝关节"],
    day: "2026-11-18",
    cover: "cover-feet",
    tags: [["Every month", "每月"]],
    article: feetCheck,
    pictures: ["cover-feet"],
  },
  {
    name: "talk",
    category: "app_usage",
    title: ["Talking with your robot", "与机器人对话"],
    day: "2026-11-02",
    cover: "cover-talk",
    video: "wave",
    seconds: 4,
  },
];

const pemko: Tutorial[] = [
  {
    name: "first-start",
    category: "first_use",
    title: ["Pemko says hello", "Pemko 向你问好"],
    day: "2026-12-20",
    cover: "cover-pemko",
    ...video("pemko-first-step"),
  },
  {
    name: "safe-place",
    category: "app_usage",
    title: ["A safe place for your robot", "为机器人选择安全的场地"],
    day: "2026-12-18",
    hasArticle: true,
    article: safePlace,
  },
  {
    name: "charging",
    category: "accessory",
    title: ["The charging station", "充电站"],
    day: "2026-12-10",
    about: ["A full battery lasts for two hours.", "电池充满后可使用两小时。"],
  },
  {
    name: "cleaning",
    category: "maintenance",
    title: ["Cleaning the shell", "清洁外壳"],
    day: "2026-12-01",
    about: ["A damp cloth is enough.", "使用湿布擦拭即可。"],
  },
];

const joints: Words[] = [
  ["neck", "颈部"],
  ["waist", "腰部"],
  ...(["shoulder 肩", "elbow 肘", "wrist 腕", "hip 髋", "knee 膝", "ankle 踝"] as const).flatMap((joint): Words[] => {
    const [english, chinese] = joint.split(" ") as [string, string];
    return [
      [`left ${english}`, `左${chinese}`],
      [`right ${english}`, `右${chinese}`],
    ];
  }),
];
const jobs: Words[] = [
  ["Look after", "检查"],
  ["Clean", "清洁"],
  ["Grease", "润滑"],
  ["Tighten", "紧固"],
  ["Change the seal of", "更换密封圈："],
  ["Change the cover of", "更换外壳："],
  ["Change the cable of", "更换线缆："],
  ["Change the motor of", "更换电机："],
  ["Change the sensor of", "更换传感器："],
  ["Measure the play of", "测量间隙："],
  ["Measure the heat of", "测量温度："],
  ["Calibrate", "校准"],
  ["Test", "测试"],
  ["Take out", "拆卸"],
  ["Put in", "安装"],
];
/** Together with the lesson about feet, these 199 lessons make a category of 200, as an example of a long list. */
const repairs = jobs
  .flatMap(([english, chinese]) =>
    joints.map(([joint, jointInChinese]): Words => [`${english} the ${joint}`, chinese + jointInChinese]),
  )
  .slice(0, 199)
  .map((title, i): Tutorial => {
    const day = new Date(Date.UTC(2026, 9, 1) - i * 86_400_000).toISOString().slice(0, 10);
    const text: Words = [
      "Switch the robot off first. Then follow the drawing in its box.",
      "请先关机，再参照包装箱内的图示操作。",
    ];
    return { name: `repair-${i + 1}`, category: "maintenance", title, day, article: text };
  });

export const testTutorials: Record<"zefra" | "pemko", Tutorial[]> = { zefra: [...zefra, ...repairs], pemko };

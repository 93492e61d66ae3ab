/** The manufacturer's dances and actions: the cloud describes them, and robots perform them. */
export type OfficialWork = {
  name: string;
  /** The title in English and in Chinese. */
  title: readonly [string, string];
  /** The length of the work, and of its video. */
  seconds: number;
  /** The name of the video and the poster in `media/`. Some works have none. */
  video?: string;
  /** Why the work is risky, in both languages, and how many metres around the robot must be free. */
  risk?: { tags: readonly (readonly [string, string])[]; metres: number };
  /**
   * Some works are only on robots, and unknown to the cloud. Others are only in the cloud, because they need a later
   * firmware.
   */
  onlyAt?: "robot" | "cloud";
};
type Library = { dances: OfficialWork[]; motions: OfficialWork[] };

const zefra: Library = {
  dances: [
    { name: "disco_fever", title: ["Disco Fever", "迪斯科之夜"], seconds: 16, video: "disco" },
    {
      name: "street_groove",
      title: ["Street Groove", "街头律动"],
      seconds: 12,
      video: "groove",
      risk: {
        tags: [
          ["Spin", "单脚旋转"],
          ["Jump", "跳跃"],
        ],
        metres: 2,
      },
    },
    { name: "tai_chi", title: ["Tai Chi, 24 Forms", "二十四式太极拳"], seconds: 16, video: "tai-chi" },
    {
      name: "kung_fu_morning",
      title: ["Kung Fu Morning Exercise for Two Robots", "少年功夫晨练（双机同步表演版完整套路）"],
      seconds: 8,
      video: "kung-fu",
    },
    { name: "cheer_squad", title: ["Cheer Squad", "啦啦操"], seconds: 8, video: "cheer" },
    { name: "factory_test", title: ["Factory Test", "出厂测试"], seconds: 5, onlyAt: "robot" },
    { name: "opening_show", title: ["Opening Ceremony", "开场秀"], seconds: 8, video: "cheer", onlyAt: "cloud" },
    { name: "robot_waltz", title: ["Robot Waltz", "机器人华尔兹"], seconds: 30 },
  ],
  motions: [
    { name: "wave", title: ["Wave", "挥手"], seconds: 4, video: "wave" },
    { name: "bow", title: ["Take a Bow", "鞠躬"], seconds: 4, video: "bow" },
    { name: "jumping_jack", title: ["Jumping Jack", "开合跳"], seconds: 8, video: "cheer" },
  ],
};

const pemko: Library = {
  dances: [
    { name: "little_disco", title: ["Little Disco", "小小迪斯科"], seconds: 8, video: "pemko-disco" },
    { name: "bounce", title: ["Bounce Along", "跟我跳"], seconds: 8, video: "pemko-groove" },
  ],
  motions: [{ name: "hello", title: ["Hello!", "你好！"], seconds: 4, video: "pemko-wave" }],
};

/** The works for a type of robot. The id of a robot starts with its type. */
export const officialWorksOf = (robotType: string): Library => (robotType.startsWith("HU_W") ? pemko : zefra);

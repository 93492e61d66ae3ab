import controlCenterPemkoLight from "@/assets/home/control-center-pemko-light.webp";
import controlCenterPemko from "@/assets/home/control-center-pemko.webp";
import controlCenterZefraLight from "@/assets/home/control-center-zefra-light.webp";
import controlCenterZefra from "@/assets/home/control-center-zefra.webp";
import createPemkoLight from "@/assets/home/create-pemko-light.webp";
import createPemko from "@/assets/home/create-pemko.webp";
import createZefraLight from "@/assets/home/create-zefra-light.webp";
import createZefra from "@/assets/home/create-zefra.webp";
import pemkoLight from "@/assets/home/pemko-light.webp";
import pemko from "@/assets/home/pemko.webp";
import zefraLight from "@/assets/home/zefra-light.webp";
import zefra from "@/assets/home/zefra.webp";

/** What the hub shows of each product line. */
export const lines = {
  zefra: {
    backdrop: { picture: zefra, light: zefraLight },
    controlCenter: { picture: controlCenterZefra, light: controlCenterZefraLight },
    create: { picture: createZefra, light: createZefraLight },
    tags: ["home.tagDance", "home.tagAction", "home.tagSmartTask"],
  },
  pemko: {
    backdrop: { picture: pemko, light: pemkoLight },
    controlCenter: { picture: controlCenterPemko, light: controlCenterPemkoLight },
    create: { picture: createPemko, light: createPemkoLight },
    tags: ["home.tagDance", "home.tagAction"],
  },
} as const;

export type Line = (typeof lines)[keyof typeof lines];

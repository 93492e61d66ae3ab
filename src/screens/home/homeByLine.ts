import controlCenterPemkoLight from "@/assets/home/control-center-pemko-light.webp";
import controlCenterPemko from "@/assets/home/control-center-pemko.webp";
import controlCenterZefraLight from "@/assets/home/control-center-zefra-light.webp";
import controlCenterZefra from "@/assets/home/control-center-zefra.webp";
import createPemkoLight from "@/assets/home/create-pemko-light.webp";
import createPemko from "@/assets/home/create-pemko.webp";
import createZefraLight from "@/assets/home/create-zefra-light.webp";
import createZefra from "@/assets/home/create-zefra.webp";
import { robotBackdrops } from "@/robot-controls/robotBackdrops";

export const homeByLine = {
  zefra: {
    backdrop: robotBackdrops.zefra,
    controlCenter: { picture: controlCenterZefra, light: controlCenterZefraLight },
    create: { picture: createZefra, light: createZefraLight },
    tags: ["home.tagDance", "home.tagAction", "common.rooms.smartTask"],
  },
  pemko: {
    backdrop: robotBackdrops.pemko,
    controlCenter: { picture: controlCenterPemko, light: controlCenterPemkoLight },
    create: { picture: createPemko, light: createPemkoLight },
    tags: ["home.tagDance", "home.tagAction"],
  },
} as const;

export type HomeLook = (typeof homeByLine)[keyof typeof homeByLine];

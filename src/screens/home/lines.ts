import controlCenterPemko from "@/assets/home/control-center-pemko.webp";
import controlCenterZefra from "@/assets/home/control-center-zefra.webp";
import createPemko from "@/assets/home/create-pemko.webp";
import createZefra from "@/assets/home/create-zefra.webp";
import pemko from "@/assets/home/pemko.webp";
import zefra from "@/assets/home/zefra.webp";

/** What the hub shows of each product line. */
export const lines = {
  zefra: {
    backdrop: zefra,
    controlCenter: controlCenterZefra,
    create: createZefra,
    tags: ["home.tagDance", "home.tagAction", "home.tagSmartTask"],
  },
  pemko: {
    backdrop: pemko,
    controlCenter: controlCenterPemko,
    create: createPemko,
    tags: ["home.tagDance", "home.tagAction"],
  },
} as const;

export type Line = (typeof lines)[keyof typeof lines];

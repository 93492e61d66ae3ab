import boxSeated from "@/assets/initialization/box-seated.webp";
import boxStanding from "@/assets/initialization/box-standing.webp";
import chestPemko from "@/assets/initialization/chest-pemko.webp";
import chestZefra from "@/assets/initialization/chest-zefra.webp";
import feetDownPemko from "@/assets/initialization/feet-down-pemko.webp";
import feetDownZefra from "@/assets/initialization/feet-down-zefra.webp";
import feetLiftedPemko from "@/assets/initialization/feet-lifted-pemko.webp";
import feetLiftedZefra from "@/assets/initialization/feet-lifted-zefra.webp";
import frontPemko from "@/assets/initialization/front-pemko.webp";
import frontZefra from "@/assets/initialization/front-zefra.webp";
import hangingPemko from "@/assets/initialization/hanging-pemko.webp";
import hangingZefra from "@/assets/initialization/hanging-zefra.webp";
import lyingPemko from "@/assets/initialization/lying-pemko.webp";
import lyingZefra from "@/assets/initialization/lying-zefra.webp";
import sidePemko from "@/assets/initialization/side-pemko.webp";
import sideZefra from "@/assets/initialization/side-zefra.webp";
import standingPemko from "@/assets/initialization/standing-pemko.webp";
import standingZefra from "@/assets/initialization/standing-zefra.webp";

/** Pictures of the whole robot, in the posture that it has or should have. */
export const posturePictures = {
  zefra: {
    front: frontZefra,
    hanging: hangingZefra,
    standing: standingZefra,
    lying: lyingZefra,
    boxSeated,
    boxStanding,
  },
  pemko: {
    front: frontPemko,
    hanging: hangingPemko,
    standing: standingPemko,
    lying: lyingPemko,
    boxSeated,
    boxStanding,
  },
};
export const closeUps = {
  zefra: { chest: chestZefra, feetDown: feetDownZefra, feetLifted: feetLiftedZefra },
  pemko: { chest: chestPemko, feetDown: feetDownPemko, feetLifted: feetLiftedPemko },
};
export const sideViews = { zefra: sideZefra, pemko: sidePemko };

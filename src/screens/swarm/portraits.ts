import pemko from "@/assets/profile/robot-pemko.webp";
import zefra from "@/assets/profile/robot-zefra.webp";
import { resolveProductLineFromAccid } from "@/core/robotTypes";

const portraits = { zefra, pemko };

export const portraitOf = (accid: string) => portraits[resolveProductLineFromAccid(accid)];

import pemkoLight from "@/assets/home/pemko-light.webp";
import pemko from "@/assets/home/pemko.webp";
import zefraLight from "@/assets/home/zefra-light.webp";
import zefra from "@/assets/home/zefra.webp";

/** The pictures of the robot behind the home screen and the remote. */
export const robotBackdrops = {
  zefra: { picture: zefra, light: zefraLight },
  pemko: { picture: pemko, light: pemkoLight },
};

import light from "@/assets/tour/survey-light.webp";
import pemko from "@/assets/tour/survey-pemko.webp";
import zefra from "@/assets/tour/survey-zefra.webp";
import { useProductLine } from "@/core/robotTypes";
import { LitImage } from "@/core/views/LitImage";

const pictures = { zefra, pemko };

/** The robot exploring a hall: shown where there is no map yet. */
export function Survey({ style }: Pick<Parameters<typeof LitImage>[0], "style">) {
  const line = useProductLine();
  return <LitImage of={{ picture: pictures[line], light }} style={style} resizeMode="contain" />;
}

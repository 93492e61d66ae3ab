import light from "@/assets/tour/survey-light.webp";
import pemko from "@/assets/tour/survey-pemko.webp";
import zefra from "@/assets/tour/survey-zefra.webp";
import { useProductLine } from "@/core/robotTypes";
import { LitImage } from "@/core/views/LitImage";

const pictures = { zefra, pemko };

/** A picture of the robot in a hall that it is mapping. */
export function MappingPicture({ style }: Pick<Parameters<typeof LitImage>[0], "style">) {
  const line = useProductLine();
  return <LitImage of={{ picture: pictures[line], light }} style={style} resizeMode="contain" />;
}

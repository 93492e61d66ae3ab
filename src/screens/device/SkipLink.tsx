import ChevronRight from "lucide-react-native/icons/chevron-right";
import type { ComponentProps } from "react";

import { colors } from "@/core/design/colors";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { useTranslation } from "@/texts";

export function SkipLink(link: Pick<ComponentProps<typeof LinkButton>, "onPress" | "style">) {
  const { t } = useTranslation();
  return <LinkButton {...link} isLarge color={colors.muted} label={t("device.joystick.skip")} endIcon={ChevronRight} />;
}

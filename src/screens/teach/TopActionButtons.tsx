import Share from "lucide-react-native/icons/share";

import { RobotIcon } from "@/core/views/icons/drawnIcons";
import { useTranslation } from "@/texts";

import { TeachButton } from "./TeachButton";

type TopActionButtonsProps = {
  /** True while nothing has been recorded. */
  disabled: boolean;
  /** True while the robot performs, so that it can't start again. */
  running: boolean;
  onRunPress: () => void;
  onExportPress: () => void;
};

/** The buttons for a finished recording. */
export function TopActionButtons({ disabled, running, onRunPress, onExportPress }: TopActionButtonsProps) {
  const { t } = useTranslation();
  return (
    <>
      <TeachButton
        icon={RobotIcon}
        label={t("common.trialRun")}
        isSmall
        disabled={disabled || running}
        onPress={onRunPress}
      />
      <TeachButton
        icon={Share}
        label={t("common.exportWork")}
        isSmall
        isMain
        disabled={disabled}
        onPress={onExportPress}
      />
    </>
  );
}

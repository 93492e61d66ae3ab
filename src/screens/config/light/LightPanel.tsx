import { useState } from "react";

import pemkoOffLight from "@/assets/config/light-off-pemko-light.webp";
import pemkoOff from "@/assets/config/light-off-pemko.webp";
import zefraOffLight from "@/assets/config/light-off-zefra-light.webp";
import zefraOff from "@/assets/config/light-off-zefra.webp";
import pemkoOnLight from "@/assets/config/light-on-pemko-light.webp";
import pemkoOn from "@/assets/config/light-on-pemko.webp";
import zefraOnLight from "@/assets/config/light-on-zefra-light.webp";
import zefraOn from "@/assets/config/light-on-zefra.webp";
import { toastApi } from "@/core/overlays/toastApi";
import { useProductLine } from "@/core/robotTypes";
import { ConfigSwitch } from "@/core/views/controls/ConfigSwitch";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { PanelCard } from "../parts/PanelCard";
import { SettingRow } from "../parts/SettingRow";
import { switchLight } from "./switchLight";

const pictures = {
  zefra: {
    on: { picture: zefraOn, light: zefraOnLight },
    off: { picture: zefraOff, light: zefraOffLight },
  },
  pemko: {
    on: { picture: pemkoOn, light: pemkoOnLight },
    off: { picture: pemkoOff, light: pemkoOffLight },
  },
};

/** The light on the robot's chest. */
export function LightPanel() {
  const { t } = useTranslation();
  // Read once: from then on only the robot's answers move the switch.
  const [light, setLight] = useState(() => useRobotStore.getState().robot.lightStatus);
  const [isBusy, setIsBusy] = useState(false);

  async function toggle(isWanted: boolean) {
    setIsBusy(true);
    toastApi.loading(t(`config.light.${isWanted ? "turningOn" : "turningOff"}`));
    const outcome = await switchLight(isWanted);
    if (outcome.light) setLight(outcome.light);
    if (outcome.told) toastApi.success(t(`config.light.${outcome.told}`));
    else toastApi.error(t(`config.light.${isWanted ? "turnOnFailed" : "turnOffFailed"}`));
    setIsBusy(false);
  }
  return (
    <PanelCard picture={pictures[useProductLine()][light === "1" ? "on" : "off"]}>
      <SettingRow title={t("config.light.chestLight")} description={t("config.light.chestLightDesc")}>
        <ConfigSwitch
          value={light === "1"}
          label={t("config.light.chestLight")}
          loading={isBusy}
          onValueChange={toggle}
        />
      </SettingRow>
    </PanelCard>
  );
}

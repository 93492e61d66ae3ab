import { useState } from "react";
import { Text } from "react-native";

import pemkoOff from "@/assets/config/light-off-pemko.webp";
import zefraOff from "@/assets/config/light-off-zefra.webp";
import pemkoOn from "@/assets/config/light-on-pemko.webp";
import zefraOn from "@/assets/config/light-on-zefra.webp";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { toastApi } from "@/core/overlays/toastApi";
import { robotNow } from "@/robot-link";
import { useTranslation } from "@/texts";

import { RobotWithCard } from "../parts/RobotWithCard";
import { SwitchRow } from "../parts/SwitchRow";
import { switchLight } from "./switchLight";

const lit = { zefra: zefraOn, pemko: pemkoOn };
const dark = { zefra: zefraOff, pemko: pemkoOff };

/** The light on the robot's chest. */
export function LightPanel() {
  const styles = useStyles();
  const { t } = useTranslation();
  // Only the first state comes from a report. Later, the answers to the commands count: a report may be older than the
  // latest command.
  const [light, setLight] = useState(() => robotNow().lightStatus);
  const [isBusy, setIsBusy] = useState(false);

  async function toggle(isWanted: boolean) {
    setIsBusy(true);
    toastApi.loading(t(`config.light.${isWanted ? "turningOn" : "turningOff"}`));
    const outcome = await switchLight(isWanted);
    if (outcome.light) setLight(outcome.light);
    if (outcome.text) toastApi.success(t(`config.light.${outcome.text}`));
    else toastApi.error(t(`config.light.${isWanted ? "turnOnFailed" : "turnOffFailed"}`));
    setIsBusy(false);
  }
  return (
    <RobotWithCard robot={light === "1" ? lit : dark}>
      <SwitchRow
        style={styles.setting}
        title={t("config.light.chestLight")}
        value={light === "1"}
        loading={isBusy}
        onValueChange={toggle}
      />
      <Text style={styles.description}>{t("config.light.chestLightDesc")}</Text>
    </RobotWithCard>
  );
}

const useStyles = designStyles({
  setting: { gap: 8, paddingBottom: 8 },
  description: { paddingHorizontal: 24, paddingBottom: 22, fontSize: 16, lineHeight: 24, color: colors.body },
});

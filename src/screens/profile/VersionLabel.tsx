import { useRef } from "react";
import { Text } from "react-native";

import { appVersion } from "@/core/appVersion";
import { useProductionStore } from "@/core/buildSwitches";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { toastApi } from "@/core/overlays/toastApi";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

const TAPS_TO_SWITCH = 7;

/** Testers switch between the production and the beta services by tapping the version seven times. */
export function VersionLabel() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { isProduction, switchToProduction, switchToBeta } = useProductionStore();
  const taps = useRef(0);

  const tap = () => {
    taps.current += 1;
    if (taps.current < TAPS_TO_SWITCH) return;
    taps.current = 0;
    if (isProduction) switchToBeta();
    else switchToProduction();
    toastApi.success(t("profile.productSwitched", { env: t(isProduction ? "profile.betaEnv" : "profile.productEnv") }));
  };
  return (
    <Touchable style={styles.version} hitSlop={12} onPress={tap}>
      <Text style={styles.text}>{`${isProduction ? "" : "beta "}V${appVersion}`}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  version: { position: "absolute", bottom: 32, alignSelf: "center" },
  text: { fontSize: 16, lineHeight: 24, color: colors.muted },
});

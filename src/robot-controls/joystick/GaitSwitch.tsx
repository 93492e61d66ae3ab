import CircleAlert from "lucide-react-native/icons/circle-alert";
import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { toastApi } from "@/core/overlays/toastApi";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Catwalk, Walk } from "@/core/views/icons/drawnIcons";
import { Touchable } from "@/core/views/Touchable";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";
import { useTranslation } from "@/texts";

import type { GaitControl } from "./useGait";

export function GaitSwitch({ gait, pending, request }: GaitControl) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isRiskShown, setIsRiskShown] = useState(false);

  function chooseNormal() {
    if (gait === "walk") toastApi.info(t("common.components.virtualJoystick.alreadyNormalGait"));
    else void request("walk");
  }
  function chooseCatwalk() {
    if (gait === "catwalk") toastApi.info(t("common.components.virtualJoystick.alreadyCatGait"));
    else setIsRiskShown(true);
  }
  const acceptRisk = () => {
    setIsRiskShown(false);
    void request("catwalk");
  };
  const button = (of: Drawing, id: typeof gait, label: string, onPress: () => void) => {
    const color = gait === id ? colors.go : colors.text;
    return (
      <Touchable style={styles.button} hitSlop={12} aria-pressed={gait === id} disabled={!!pending} onPress={onPress}>
        {pending === id ? (
          <LoadingImage style={styles.spinner} duration={1000} />
        ) : (
          <Icon of={of} size={32} color={color} />
        )}
        <Text style={[styles.label, { color }]}>{label}</Text>
      </Touchable>
    );
  };
  return (
    <View style={styles.row} pointerEvents="box-none">
      {button(Walk, "walk", t("common.components.virtualJoystick.normalGait"), chooseNormal)}
      {button(Catwalk, "catwalk", t("common.components.virtualJoystick.catGait"), chooseCatwalk)}
      <ConfirmDialog
        isOpen={isRiskShown}
        width={450}
        titleIcon={<Icon of={CircleAlert} size={24} color={colors.stop} />}
        title={t("common.components.virtualJoystick.riskTitle")}
        content={t("common.components.virtualJoystick.catRiskContent")}
        confirmText={t("common.confirm")}
        confirmMoves
        onCancel={() => setIsRiskShown(false)}
        onConfirm={acceptRisk}
      />
    </View>
  );
}

const useStyles = designStyles({
  row: {
    position: "absolute",
    left: 0,
    right: 0,
    bottom: 334,
    flexDirection: "row",
    justifyContent: "center",
    gap: 77,
  },
  button: { alignItems: "center", gap: 4 },
  spinner: { square: 32 },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "500" },
});

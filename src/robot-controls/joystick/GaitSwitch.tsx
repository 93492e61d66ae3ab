import CircleAlert from "lucide-react-native/icons/circle-alert";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { toastApi } from "@/core/overlays/toastApi";
import { useConfirm } from "@/core/overlays/useConfirm";
import { Icon } from "@/core/views/Icon";
import { CatwalkIcon, WalkIcon } from "@/core/views/icons/drawnIcons";
import { Touchable } from "@/core/views/Touchable";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";
import type { Gait } from "@/robot-link";
import { useTranslation } from "@/texts";

import type { GaitControl } from "./useGait";

const gaits = [
  { id: "walk", icon: WalkIcon, label: "normalGait", already: "alreadyNormalGait" },
  { id: "catwalk", icon: CatwalkIcon, label: "catGait", already: "alreadyCatGait" },
] as const;

export function GaitSwitch({ gait, pending, request }: GaitControl) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { confirm, confirmDialog } = useConfirm();
  const acceptsRisk = () =>
    confirm({
      width: 450,
      titleIcon: <Icon of={CircleAlert} size={24} color={colors.stop} />,
      title: t("common.components.virtualJoystick.riskTitle"),
      content: t("common.components.virtualJoystick.catRiskContent"),
      confirmText: t("common.confirm"),
      confirmMoves: true,
    });
  const choose = async (wanted: Gait) => {
    if (wanted === "walk" || (await acceptsRisk())) void request(wanted);
  };
  return (
    <View style={styles.row} pointerEvents="box-none">
      {gaits.map(({ id, icon, label, already }) => {
        const isChosen = gait === id;
        const color = isChosen ? colors.go : colors.text;
        const tell = () => toastApi.info(t(`common.components.virtualJoystick.${already}`));
        return (
          <Touchable
            key={id}
            style={styles.button}
            hitSlop={12}
            aria-pressed={isChosen}
            disabled={!!pending}
            onPress={() => (isChosen ? tell() : choose(id))}
          >
            {pending === id ? (
              <LoadingImage style={styles.spinner} duration={1000} />
            ) : (
              <Icon of={icon} size={32} color={color} />
            )}
            <Text style={[styles.label, { color }]}>{t(`common.components.virtualJoystick.${label}`)}</Text>
          </Touchable>
        );
      })}
      {confirmDialog}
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

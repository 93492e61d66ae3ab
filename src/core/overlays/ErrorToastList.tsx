import BatteryLow from "lucide-react-native/icons/battery-low";
import MapPin from "lucide-react-native/icons/map-pin";
import Wifi from "lucide-react-native/icons/wifi";
import X from "lucide-react-native/icons/x";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { productLines, useProductLine } from "@/core/robotTypes";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { useErrorToasts } from "./errorToasts";

const icons = {
  batteryRed: { of: BatteryLow, color: colors.stop },
  batteryYellow: { of: BatteryLow, color: colors.warm },
  location: { of: MapPin, color: colors.warm },
  wifi: { of: Wifi, color: colors.warm },
};

/** Shows the warnings of `errorToasts`, one below the other. */
export function ErrorToastList() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { toasts } = useErrorToasts();
  const robot = productLines[useProductLine()].name;
  const hasTour = toasts.some(({ isOverMap }) => isOverMap);
  return (
    <View style={[styles.place, hasTour && styles.overMap]} pointerEvents="box-none">
      {toasts.map(({ id, title, iconColor = "batteryRed", isOverMap, onClose }) => (
        <View key={id} nativeID={`toast-${id}`} style={[styles.card, isOverMap && styles.besideButton]} role="alert">
          <Icon {...icons[iconColor]} size={50} />
          <Text style={styles.title} numberOfLines={2}>
            {title ? t(title, { robot }) : "--"}
          </Text>
          <Touchable style={styles.close} aria-label={t("common.close")} onPress={onClose}>
            <Icon of={X} size={22} color={colors.muted} />
          </Touchable>
        </View>
      ))}
    </View>
  );
}

const useStyles = designStyles({
  // At this height, the warnings do not cover the toast.
  place: { position: "absolute", top: 98, right: 24, alignItems: "flex-end", gap: 12 },
  // Leaves the row above the map visible, which shows the progress of the tour.
  overMap: { top: 156 },
  card: {
    ...inRow,
    gap: 8,
    minWidth: 430,
    maxWidth: 640,
    minHeight: 72,
    paddingVertical: 8,
    paddingLeft: 18,
    paddingRight: 8,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: colors.pressed,
    backgroundColor: colors.field,
  },
  besideButton: { marginRight: 72 },
  title: { flexGrow: 1, flexShrink: 1, fontSize: 20, lineHeight: 28, color: colors.text },
  close: { ...centered, square: 48 },
});

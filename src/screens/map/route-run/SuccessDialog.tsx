import { LinearGradient } from "expo-linear-gradient";
import MapIcon from "lucide-react-native/icons/map";
import MapPin from "lucide-react-native/icons/map-pin";
import { Image, StyleSheet, Text, View } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { Overlay } from "@/core/overlays/Overlay";
import { useProductLine } from "@/core/robotTypes";
import { type Drawing, Icon } from "@/core/views/Icon";
import { useTranslation } from "@/texts";

import { getImageLocales } from "../getImageLocales";

type SuccessDialogProps = {
  isOpen: boolean;
  routeName?: string;
  mapName?: string;
  pointCount?: number;
  onConfirm: () => void;
};

/** Shown at the end of a tour. */
export function SuccessDialog({
  isOpen,
  routeName = "--",
  mapName = "--",
  pointCount = 0,
  onConfirm,
}: SuccessDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const line = useProductLine();
  const fact = (icon: Drawing, text: string) => (
    <View style={styles.fact}>
      <Icon of={icon} size={20} />
      <Text style={styles.factText} numberOfLines={1}>
        {text}
      </Text>
    </View>
  );
  return (
    <Overlay isOpen={isOpen} role="alertdialog" label={routeName}>
      <View style={styles.centre} pointerEvents="box-none">
        <View style={styles.card}>
          <LinearGradient style={[StyleSheet.absoluteFill, styles.background]} colors={gradients.dialog} />
          <Image style={styles.header} source={getImageLocales(t("map.routeRun.successDialog.headerImage"), line)} />
          <View style={styles.body}>
            <Text style={styles.caption}>{t("map.routeRun.successDialog.routeName")}</Text>
            <Text style={styles.name}>{routeName}</Text>
            {fact(MapIcon, mapName)}
            {fact(MapPin, t("map.routeRun.successDialog.exhibitPoints", { count: pointCount }))}
          </View>
          <DialogFooter
            buttons={[
              { label: t("map.routeRun.successDialog.ok"), isMain: true, color: colors.stopText, onPress: onConfirm },
            ]}
          />
        </View>
      </View>
    </Overlay>
  );
}

const useStyles = designStyles({
  // The padding leaves room for the picture, which stands above the card.
  centre: { ...centered, flex: 1, paddingTop: 140 },
  card: { width: 396, borderBottomLeftRadius: 16, borderBottomRightRadius: 16 },
  background: { borderBottomLeftRadius: 16, borderBottomRightRadius: 16 },
  header: { position: "absolute", left: 0, bottom: "100%", width: 396, height: 167, marginBottom: -7 },
  body: { gap: 8, paddingTop: 20, paddingBottom: 28, paddingHorizontal: 28 },
  caption: { fontSize: 16, lineHeight: 24, color: colors.body },
  name: { marginTop: -6, marginBottom: 8, fontSize: 26, lineHeight: 36, fontWeight: "600", color: colors.text },
  fact: { ...inRow, gap: 10 },
  factText: { flexShrink: 1, fontSize: 18, lineHeight: 26, color: colors.text },
});

import { LinearGradient } from "expo-linear-gradient";
import { Fragment } from "react";
import { Text, View } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { at, centered, designStyles } from "@/core/design/designStyles";
import { Card } from "@/core/views/Card";
import { LitImage } from "@/core/views/LitImage";
import { useTranslation } from "@/texts";

import type { HomeLook } from "./homeByLine";

/** Opens the control center, with everything that the robot can perform. */
export function ControlCenterCard({ look, onPress }: { look: HomeLook; onPress: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Card style={styles.card} onPress={onPress}>
      <LitImage style={styles.picture} of={look.controlCenter} />
      <Text style={styles.title}>{t("home.controlCenter")}</Text>
      <LinearGradient style={styles.enter} colors={gradients.main}>
        <Text style={styles.enterLabel}>{t("home.enterNow")}</Text>
      </LinearGradient>
      <View style={styles.tags}>
        {look.tags.map((tag, i) => (
          <Fragment key={tag}>
            {i > 0 && <Text style={[styles.tag, styles.bar]}>|</Text>}
            <Text style={[styles.tag, t(tag).length <= 2 && styles.shortTag]}>{t(tag)}</Text>
          </Fragment>
        ))}
      </View>
    </Card>
  );
}

const useStyles = designStyles({
  card: { position: "absolute", right: 24, top: 206, width: 654, height: 225 },
  picture: at(-1, -1, 654, 225),
  title: {
    position: "absolute",
    left: 32,
    top: 36,
    fontSize: 36,
    lineHeight: 44,
    fontWeight: "600",
    letterSpacing: -0.4,
    color: colors.text,
  },
  enter: { ...centered, ...at(32, 128, 144, 48), borderRadius: 24 },
  enterLabel: { fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.background },
  tags: { position: "absolute", right: 24, bottom: 18, flexDirection: "row", gap: 13, opacity: 0.8 },
  tag: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.text },
  bar: { opacity: 0.45 },
  shortTag: { width: 60, textAlign: "center" },
});

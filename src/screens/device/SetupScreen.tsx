import CircleAlert from "lucide-react-native/icons/circle-alert";
import { type ReactNode, useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { useOnLeave } from "@/core/useOnLeave";
import { Icon } from "@/core/views/Icon";
import { Screen } from "@/core/views/Screen";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { ConnectionStepsModal } from "./ConnectionStepsModal";

/** One step of adding a robot: the way back, its title, and what the other steps are. */
export function SetupScreen({ title, children }: { title: string; children: ReactNode }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [areStepsShown, setAreStepsShown] = useState(false);
  useOnLeave(() => setAreStepsShown(false));
  return (
    <Screen title={t("common.back")}>
      {children}
      <View style={styles.title} pointerEvents="none">
        <Text style={styles.titleText}>{title}</Text>
      </View>
      <Touchable style={styles.steps} hitSlop={12} onPress={() => setAreStepsShown(true)}>
        <Icon of={CircleAlert} size={20} color={colors.muted} />
        <Text style={styles.stepsText}>{t("device.connection.stepsTitle")}</Text>
      </Touchable>
      <ConnectionStepsModal isOpen={areStepsShown} onClose={() => setAreStepsShown(false)} />
    </Screen>
  );
}

const useStyles = designStyles({
  title: { ...at(0, 26, 1280, 44), alignItems: "center" },
  titleText: { fontSize: 36, lineHeight: 44, fontWeight: "600", letterSpacing: -0.36, color: colors.text },
  steps: { position: "absolute", right: 24, top: 36, flexDirection: "row", alignItems: "center", gap: 8 },
  stepsText: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.muted },
});

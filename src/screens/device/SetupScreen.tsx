import CircleAlert from "lucide-react-native/icons/circle-alert";
import { type ReactNode, useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { useOnLeave } from "@/core/useOnLeave";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { Screen } from "@/core/views/Screen";
import { useTranslation } from "@/texts";

import { ConnectionStepsModal } from "./ConnectionStepsModal";

/** The frame for each step of adding a robot, with a back button, a title, and a link to the list of all steps. */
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
      <LinkButton
        style={styles.steps}
        icon={CircleAlert}
        color={colors.muted}
        label={t("device.connection.stepsTitle")}
        onPress={() => setAreStepsShown(true)}
      />
      <ConnectionStepsModal isOpen={areStepsShown} onClose={() => setAreStepsShown(false)} />
    </Screen>
  );
}

const useStyles = designStyles({
  title: { ...at(0, 26, 1280, 44), alignItems: "center" },
  titleText: { fontSize: 36, lineHeight: 44, fontWeight: "600", letterSpacing: -0.36, color: colors.text },
  steps: { position: "absolute", right: 24, top: 36 },
});

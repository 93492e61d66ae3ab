import { StyleSheet } from "react-native";

import pemko from "@/assets/config/hand-pemko.webp";
import zefra from "@/assets/config/hand-zefra.webp";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { useTranslation } from "@/texts";

import { PanelCard } from "../parts/PanelCard";
import { Portrait } from "../parts/Portrait";

/** The robot's hand has no settings yet. */
export function HandPanel() {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <PanelCard>
      <Portrait style={StyleSheet.absoluteFill} of={{ zefra, pemko }} />
      <EmptyState style={styles.empty} title={t("config.noData")} color={colors.body} />
    </PanelCard>
  );
}

const useStyles = designStyles({
  // Puts the text where the open hand in the picture points.
  empty: { minHeight: 670, paddingVertical: 200, paddingLeft: 460, backgroundColor: "transparent" },
});

import pemko from "@/assets/config/hand-pemko.webp";
import zefra from "@/assets/config/hand-zefra.webp";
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
      <Portrait style={styles.hand} of={{ zefra, pemko }} />
      <EmptyState style={styles.empty} iconStyle={styles.inHand} title={t("config.noData")} />
    </PanelCard>
  );
}

const useStyles = designStyles({
  hand: { position: "absolute", left: 0, top: 60, width: 900, height: 480 },
  empty: { paddingVertical: 200, backgroundColor: "transparent" },
  inHand: { marginBottom: 104 },
});

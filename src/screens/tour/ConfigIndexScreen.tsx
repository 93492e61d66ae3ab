import { useState } from "react";

import { SecondaryTabs } from "@/content/browse/SecondaryTabs";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Screen } from "@/core/views/Screen";
import { CustomStatusBar } from "@/robot-link/status/CustomStatusBar";
import { MapListScreen } from "@/screens/map/map-list/MapListScreen";
import { VipList } from "@/screens/vip/VipList";
import { useHasLongWords, useTranslation } from "@/texts";

const tabs = [
  { key: "navigation", labelKey: "tour.config.navigation" },
  { key: "vip", labelKey: "tour.config.vip" },
] as const;

/**
 * Where tours are prepared: the maps with their guide points and routes, and the guests whose faces the robot knows.
 */
export function ConfigIndexScreen() {
  const styles = useStyles();
  const { t } = useTranslation();
  const hasLongWords = useHasLongWords();
  const [tab, setTab] = useState<(typeof tabs)[number]["key"]>("navigation");
  return (
    <Screen title={t("tour.config.title")}>
      <SecondaryTabs
        style={[styles.tabs, hasLongWords && styles.wideTabs]}
        tabStyle={() => styles.tab}
        labelStyle={styles.label}
        tabs={tabs}
        value={tab}
        onChange={setTab}
      />
      <CustomStatusBar style={styles.chip} />
      {tab === "navigation" ? <MapListScreen /> : <VipList />}
    </Screen>
  );
}

const useStyles = designStyles({
  tabs: {
    position: "absolute",
    left: 470,
    top: 24,
    width: 340,
    padding: 0,
    borderRadius: 24,
    borderColor: colors.control,
    overflow: "hidden",
  },
  wideTabs: { left: 382, width: 516 },
  tab: { flex: 1, borderRadius: 0 },
  label: { fontSize: 24, lineHeight: 33 },
  chip: { position: "absolute", right: 24, top: 24 },
});

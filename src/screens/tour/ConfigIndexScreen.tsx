import { useState } from "react";

import { designStyles } from "@/core/design/designStyles";
import { Screen } from "@/core/views/Screen";
import { CustomStatusBar } from "@/robot-link/status/CustomStatusBar";
import { MapListScreen } from "@/screens/map/map-list/MapListScreen";
import { VipList } from "@/screens/vip/VipList";
import { useIsWordy, useTranslation } from "@/texts";

import { TabSwitcher } from "./TabSwitcher";

/**
 * Where tours are prepared: the maps with their guide points and routes, and the guests whose faces the robot knows.
 */
export function ConfigIndexScreen() {
  const styles = useStyles();
  const { t } = useTranslation();
  const isWordy = useIsWordy();
  const [tab, setTab] = useState<"navigation" | "vip">("navigation");
  return (
    <Screen title={t("tour.config.title")}>
      <TabSwitcher
        style={[styles.tabs, isWordy && styles.wideTabs]}
        tabs={[
          { key: "navigation", label: t("tour.config.navigation") },
          { key: "vip", label: t("tour.config.vip") },
        ]}
        activeTab={tab}
        onTabChange={setTab}
      />
      <CustomStatusBar style={styles.chip} />
      {tab === "navigation" ? <MapListScreen /> : <VipList />}
    </Screen>
  );
}

const useStyles = designStyles({
  tabs: { position: "absolute", left: 470, top: 24, width: 340 },
  wideTabs: { left: 382, width: 516 },
  chip: { position: "absolute", right: 24, top: 24 },
});

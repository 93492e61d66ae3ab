import { router, useIsFocused } from "expo-router";
import Plus from "lucide-react-native/icons/plus";
import { useEffect, useState } from "react";
import { View } from "react-native";

import teamLight from "@/assets/swarm/gathering-light.webp";
import team from "@/assets/swarm/gathering.webp";
import { designStyles } from "@/core/design/designStyles";
import { MainButton } from "@/core/views/controls/MainButton";
import { Screen } from "@/core/views/Screen";
import { useTranslation } from "@/texts";

import { SwarmTaskModal } from "./tasks/SwarmTaskModal";
import { useSwarmTaskStore, withTasks } from "./tasks/useSwarmTaskStore";
import { Tip } from "./Tip";

/** Explains what a fleet needs. As soon as there is a task, the list of tasks replaces this screen. */
export const SwarmScreen = withTasks(function Entry() {
  const styles = useStyles();
  const { t } = useTranslation();
  const isFocused = useIsFocused();
  const hasTasks = useSwarmTaskStore(({ tasks }) => tasks.length > 0);
  const [isCreating, setIsCreating] = useState(false);
  useEffect(() => {
    if (isFocused && hasTasks) router.replace("/(swarm)/swarmTaskList");
  }, [isFocused, hasTasks]);

  // The list of tasks is about to open.
  if (hasTasks) return <Screen />;
  return (
    <Screen backdrop={{ picture: team, light: teamLight }} title={t("common.rooms.multiMachine")}>
      <View style={styles.foot}>
        <View style={styles.tips}>
          <Tip text="swarm.entry.tipsTitle" />
          <Tip text="swarm.entry.tipConnectRobots" />
          <Tip text="swarm.entry.tipConnectTablet" leadsToWifi />
        </View>
        <MainButton
          style={styles.create}
          icon={Plus}
          label={t("swarm.common.createTask")}
          hitSlop={12}
          onPress={() => setIsCreating(true)}
        />
      </View>
      {isCreating && <SwarmTaskModal onClose={() => setIsCreating(false)} />}
    </Screen>
  );
});

const useStyles = designStyles({
  foot: { position: "absolute", left: 24, right: 24, bottom: 70, alignItems: "center", gap: 28 },
  tips: { gap: 6 },
  create: { width: 280, borderRadius: 10 },
});

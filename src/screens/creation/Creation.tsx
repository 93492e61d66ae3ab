import Plus from "lucide-react-native/icons/plus";
import { router } from "expo-router";
import { FlatList, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Pill } from "@/core/views/controls/Pill";
import { FADE, FadedList } from "@/core/views/FadedList";
import { Screen } from "@/core/views/Screen";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useRobotAbilities } from "@/robot-link";
import { useSavedTasks } from "@/screens/smart-task/robot/useSavedTasks";
import { useTranslation } from "@/texts";

const open = (params: { href?: string; mode?: "edit" }) => router.push({ pathname: "/(creation)/SmartTask", params });

/** Where users make something for the robot: smart tasks, so far. */
export function Creation() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { hasSmartTasks } = useRobotAbilities();
  return (
    <Screen title={t("creation.title")}>{hasSmartTasks ? <SmartTasks /> : <EmptyState style={styles.clear} />}</Screen>
  );
}

function SmartTasks() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { tasks, isLoading } = useSavedTasks("creation.fetchSmartListFailed");
  const nothing = tasks ? { description: t("creation.emptyWorks") } : { title: t("creation.fetchSmartListFailed") };
  return (
    <View style={styles.content}>
      <View style={styles.top}>
        <Text style={styles.title}>{t("creation.smartTaskTab")}</Text>
        <Pill icon={Plus} label={t("creation.smartTask")} onPress={() => open({})} />
      </View>
      {!tasks?.length &&
        (isLoading ? <LoadingState style={styles.list} /> : <EmptyState style={styles.clear} {...nothing} />)}
      {!!tasks?.length && (
        <FadedList style={styles.list}>
          <FlatList
            contentContainerStyle={styles.rows}
            showsVerticalScrollIndicator={false}
            data={tasks}
            keyExtractor={({ name }) => name}
            renderItem={({ item: { name }, index }) => (
              <View style={styles.row}>
                <Text style={styles.name} numberOfLines={1}>
                  {name || t("creation.unnamedTask", { index: index + 1 })}
                </Text>
                <Pill label={t("common.view")} onPress={() => open({ href: name })} />
                <Pill label={t("creation.edit")} onPress={() => open({ href: name, mode: "edit" })} />
              </View>
            )}
          />
        </FadedList>
      )}
    </View>
  );
}

const useStyles = designStyles({
  clear: { backgroundColor: "transparent" },
  content: { position: "absolute", top: 96, left: 240, right: 240, bottom: 0 },
  top: { height: 64, flexDirection: "row", alignItems: "center", justifyContent: "space-between" },
  title: { fontSize: 22, lineHeight: 30, fontWeight: "600", color: colors.text },
  list: { flex: 1, marginTop: 16 },
  rows: { gap: 16, paddingBottom: FADE },
  row: {
    height: 90,
    flexDirection: "row",
    alignItems: "center",
    gap: 16,
    paddingHorizontal: 20,
    borderRadius: 12,
    backgroundColor: colors.surface,
  },
  name: { flex: 1, fontSize: 22, lineHeight: 30, fontWeight: "500", color: colors.text },
});

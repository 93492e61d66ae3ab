import RefreshCw from "lucide-react-native/icons/refresh-cw";
import { ScrollView, View } from "react-native";

import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { LoadingModal } from "@/core/overlays/LoadingModal";
import { FADE, FadedList } from "@/core/views/FadedList";
import { Screen } from "@/core/views/Screen";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { RefreshControl } from "@/platform/RefreshControl";
import { LinkButton } from "@/screens/auth/steps/LinkButton";
import { useTranslation } from "@/texts";

import { AddRobotButton } from "./AddRobotButton";
import { RobotDetails } from "./RobotDetails";
import { RobotRow } from "./RobotRow";
import { useBoundRobots } from "./useBoundRobots";
import { useOtherRobot } from "./useOtherRobot";

/** The robots bound to the user's account. */
export function DeviceDetailPage() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { robots, isEmpty, hasFailed, selected, select, load, isLoading, refresh, isRefreshing } = useBoundRobots();
  const { addRobot, switchRobot, question } = useOtherRobot();
  return (
    <Screen title={t("profile.deviceManage.title")}>
      {isEmpty && (
        <EmptyState style={styles.empty} title={hasFailed ? t("profile.deviceManage.loadListFailed") : undefined} />
      )}
      <View style={isEmpty ? styles.addFirst : styles.add}>
        <AddRobotButton onPress={addRobot} />
      </View>
      {hasFailed && (
        <View style={styles.again}>
          <LinkButton icon={RefreshCw} label={t("auth.slideVerify.refresh")} onPress={load} />
        </View>
      )}
      {!isEmpty && (
        <>
          <FadedList style={styles.list}>
            <ScrollView
              contentContainerStyle={styles.rows}
              refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={refresh} tintColor={colors.text} />}
            >
              {robots.map((robot) => (
                <RobotRow
                  key={robot.sn}
                  robot={robot}
                  isSelected={robot === selected}
                  onSelect={() => select(robot.sn)}
                  onSwitch={switchRobot}
                />
              ))}
            </ScrollView>
          </FadedList>
          <RobotDetails robot={selected} onUnbound={load} />
        </>
      )}
      <LoadingModal visible={isLoading} />
      {question}
    </Screen>
  );
}

const useStyles = designStyles({
  empty: { ...at(0, 184, 1280, 432), backgroundColor: "transparent" },
  addFirst: at(440, 520, 400, 64),
  again: { position: "absolute", left: 0, right: 0, top: 616, flexDirection: "row", justifyContent: "center" },
  add: { position: "absolute", left: 24, top: 96, width: 560 },
  list: { position: "absolute", left: 24, top: 176, bottom: 0, width: 574 },
  rows: { gap: 12, paddingBottom: FADE },
});

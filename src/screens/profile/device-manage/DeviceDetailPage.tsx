import Plus from "lucide-react-native/icons/plus";
import { ScrollView } from "react-native";

import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { LoadingModal } from "@/core/overlays/LoadingModal";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { FADE_HEIGHT, FadedList } from "@/core/views/FadedList";
import { Screen } from "@/core/views/Screen";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { RefreshControl } from "@/platform/RefreshControl";
import { useTranslation } from "@/texts";

import { RobotDetails } from "./RobotDetails";
import { RobotRow } from "./RobotRow";
import { useBoundRobots } from "./useBoundRobots";
import { useOtherRobot } from "./useOtherRobot";

/** The robots bound to the user's account. */
export function DeviceDetailPage() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { robots, isEmpty, hasFailed, selected, select, load, isLoading, refresh, isRefreshing } = useBoundRobots();
  const { addRobot, switchRobot, confirmDialog } = useOtherRobot();
  return (
    <Screen title={t("profile.deviceManage.title")}>
      {isEmpty && (
        <EmptyState
          style={styles.empty}
          {...(hasFailed && { title: t("profile.deviceManage.loadListFailed"), onRetry: load })}
        />
      )}
      <QuietButton
        style={[styles.add, isEmpty && styles.addFirst]}
        icon={Plus}
        label={t("profile.deviceManage.addRobot")}
        onPress={addRobot}
      />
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
      {confirmDialog}
    </Screen>
  );
}

const useStyles = designStyles({
  empty: { ...at(0, 184, 1280, 304), justifyContent: "flex-end", backgroundColor: "transparent" },
  add: { ...at(24, 96, 560, 64), borderStyle: "dashed", borderRadius: 12, borderColor: colors.muted },
  addFirst: at(440, 528, 400, 64),
  list: { position: "absolute", left: 24, top: 176, bottom: 0, width: 574 },
  rows: { gap: 12, paddingBottom: FADE_HEIGHT },
});

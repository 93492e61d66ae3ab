import ArrowLeftRight from "lucide-react-native/icons/arrow-left-right";
import PlugZap from "lucide-react-native/icons/plug-zap";
import { Image, Text, View } from "react-native";

import pemko from "@/assets/profile/robot-pemko.webp";
import zefra from "@/assets/profile/robot-zefra.webp";
import { formatDateTime } from "@/core/dates";
import { colors } from "@/core/design/colors";
import { designStyles, inRow, pointer } from "@/core/design/designStyles";
import { resolveProductLineFromAccid } from "@/core/robotTypes";
import { useTimeZoneStore } from "@/core/timeZone";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useRobotStore } from "@/robot-link";
import type { BoundRobot } from "@/robot-link/binding";
import { useTranslation } from "@/texts";

const pictures = { zefra, pemko };

type RobotRowProps = { robot: BoundRobot; isSelected: boolean; onSelect: () => void; onSwitch: () => void };

export function RobotRow({ robot, isSelected, onSelect, onSwitch }: RobotRowProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const timeZone = useTimeZoneStore((state) => state.timeZone);
  const isConnected = useRobotStore(({ robot: { accid } }) => accid === robot.sn);
  const isOnline = robot.status === "online";
  return (
    <View>
      {isSelected && <View style={styles.pointer} />}
      <Touchable style={[styles.row, isSelected && styles.selected]} aria-selected={isSelected} onPress={onSelect}>
        <Image style={styles.picture} source={pictures[resolveProductLineFromAccid(robot.sn)]} />
        <View style={styles.about}>
          <Text style={styles.name}>{robot.name || robot.sn}</Text>
          {!isOnline && !!robot.last_online && (
            <Text style={[styles.detail, styles.since]}>{formatDateTime(robot.last_online, { timeZone })}</Text>
          )}
        </View>
        <View style={[styles.dot, isOnline && styles.live]} />
        <Text style={styles.detail}>{t(`common.components.robotStatusModal.${isOnline ? "online" : "offline"}`)}</Text>
      </Touchable>
      {isConnected && (
        <View style={[styles.mark, styles.tag]}>
          <Icon of={PlugZap} size={18} color={colors.background} />
          <Text style={[styles.markLabel, styles.tagLabel]}>{t("profile.deviceManage.currentConnected")}</Text>
        </View>
      )}
      {isOnline && !isConnected && (
        <Touchable style={styles.mark} hitSlop={8} onPress={onSwitch}>
          <Icon of={ArrowLeftRight} size={18} />
          <Text style={styles.markLabel}>{t("profile.deviceManage.switchDevice")}</Text>
        </Touchable>
      )}
    </View>
  );
}

const useStyles = designStyles({
  pointer: { ...pointer, right: 5 },
  row: {
    ...inRow,
    minHeight: 136,
    gap: 8,
    marginRight: 14,
    // A long name must not reach the label in the corner.
    paddingVertical: 36,
    paddingLeft: 136,
    paddingRight: 20,
    borderRadius: 12,
    overflow: "hidden",
    backgroundColor: colors.surface,
  },
  selected: { backgroundColor: colors.control },
  picture: { position: "absolute", left: 8, bottom: 0, square: 120 },
  about: { flex: 1, gap: 4, marginHorizontal: 8 },
  name: { fontSize: 20, lineHeight: 28, fontWeight: "600", color: colors.text },
  detail: { fontSize: 16, lineHeight: 24, color: colors.text },
  since: { color: colors.body },
  dot: { square: 8, borderRadius: 4, backgroundColor: colors.muted },
  live: { backgroundColor: colors.go },
  mark: {
    ...inRow,
    position: "absolute",
    right: 14,
    top: 0,
    height: 34,
    gap: 6,
    paddingHorizontal: 14,
    borderTopRightRadius: 12,
    borderBottomLeftRadius: 12,
    backgroundColor: colors.pressed,
  },
  markLabel: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.text },
  tag: { backgroundColor: colors.text },
  tagLabel: { color: colors.background },
});

import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

import { colorOfFaultLevel } from "./faultLevels";
import type { Fault } from "./faultReport";

export function FaultCard({ fault, position }: { fault: Fault; position: number }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { name, type, level, detail, message, recoveryPolicy } = fault;
  const levelColor = colorOfFaultLevel(level);
  const yesOrNo = (isTrue: boolean) => ({ value: t(isTrue ? "robotFault.yes" : "robotFault.no") });
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Text style={styles.name} numberOfLines={1}>{`${position}. ${name || t("robotFault.unknownFault")}`}</Text>
        {!!level && (
          <Text style={[styles.level, { color: levelColor, backgroundColor: `${levelColor}26` }]} numberOfLines={1}>
            {level}
          </Text>
        )}
      </View>
      {!!type && (
        <Text style={styles.note} numberOfLines={1}>
          {t("robotFault.faultType", { type })}
        </Text>
      )}
      <View style={styles.box}>
        <Text style={styles.detail}>{detail || t("robotFault.defaultMessage")}</Text>
        {!!message && <Text style={styles.message}>{message}</Text>}
      </View>
      {!!recoveryPolicy && (
        <Text style={styles.note}>{t("robotFault.recoveryPolicy", { policy: recoveryPolicy })}</Text>
      )}
      <View style={styles.flags}>
        <Text style={styles.note}>{t("robotFault.recoverable", yesOrNo(fault.isRecoverable))}</Text>
        <Text style={styles.note}>{t("robotFault.reportRequired", yesOrNo(fault.isReportRequired))}</Text>
      </View>
    </View>
  );
}

const useStyles = designStyles({
  card: { gap: 8, padding: 16, borderRadius: 12, backgroundColor: colors.surface },
  head: { ...inRow, justifyContent: "space-between", gap: 12 },
  name: { flexShrink: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.stopText },
  level: {
    flexShrink: 0,
    maxWidth: 200,
    paddingHorizontal: 12,
    borderRadius: 12,
    fontSize: 14,
    lineHeight: 24,
    fontWeight: "500",
  },
  note: { fontSize: 16, lineHeight: 24, color: colors.muted },
  box: { gap: 4, padding: 12, borderRadius: 8, backgroundColor: colors.raised },
  detail: { fontSize: 16, lineHeight: 24, color: colors.text },
  message: { fontSize: 16, lineHeight: 24, color: colors.body },
  flags: { flexDirection: "row", flexWrap: "wrap", columnGap: 24 },
});

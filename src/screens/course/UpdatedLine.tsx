import { Text } from "react-native";

import { formatDateOnly } from "@/core/dates";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useTimeZoneStore } from "@/core/timeZone";
import { useTranslation } from "@/texts";

/** The date of the latest change, in the tablet's time zone. */
export function UpdatedLine({ at }: { at?: string }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const timeZone = useTimeZoneStore((state) => state.timeZone);
  return <Text style={styles.line}>{t("course.updatedAt") + formatDateOnly(at, { timeZone })}</Text>;
}

const useStyles = designStyles({ line: { fontSize: 16, lineHeight: 24, color: colors.muted } });

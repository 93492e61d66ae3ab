import AlarmClock from "lucide-react-native/icons/alarm-clock";
import Calendar from "lucide-react-native/icons/calendar";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { fieldRow } from "@/core/views/controls/fieldRow";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { pickDateTime } from "@/platform/pickDateTime";
import { type TextKey, useTranslation } from "@/texts";

import type { TimedTriggerConfig } from "../model/triggers";
import { parseToDate, textOfDate } from "../model/wallClock";
import { Field, type FieldsProps } from "./fields";

type DateTimeFieldProps = FieldsProps<TimedTriggerConfig> & { name: "date" | "endDate" | "time"; label?: TextKey };

export function DateTimeField({ config, change, name, label }: DateTimeFieldProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const mode = name === "time" ? "time" : "date";
  const { [name]: value = config.date } = config;
  async function pick() {
    const chosen = await pickDateTime(mode, parseToDate(mode, value));
    if (chosen) change({ [name]: textOfDate(mode, chosen) });
  }
  return (
    <Field label={label}>
      <Touchable style={styles.field} aria-label={label && t(label)} onPress={() => void pick()}>
        <Text style={styles.value}>{value}</Text>
        <Icon of={mode === "date" ? Calendar : AlarmClock} size={24} />
      </Touchable>
    </Field>
  );
}

const useStyles = designStyles({
  field: fieldRow,
  value: { flex: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
});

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

import { parseToDate, textOfDate } from "../model/wallClock";
import { Field } from "./fields";

type DateTimeFieldProps = {
  mode: "date" | "time";
  label?: TextKey;
  /** "2026-05-20" or "12:00", in the device's own time. */
  value: string;
  onChange: (value: string) => void;
};

export function DateTimeField({ mode, label, value, onChange }: DateTimeFieldProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  async function pick() {
    const chosen = await pickDateTime(mode, parseToDate(mode, value));
    if (chosen) onChange(textOfDate(mode, chosen));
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
  value: { flex: 1, fontSize: 20, lineHeight: 28, color: colors.text },
});

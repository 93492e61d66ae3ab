import AlarmClock from "lucide-react-native/icons/alarm-clock";
import Calendar from "lucide-react-native/icons/calendar";
import { Text, View } from "react-native";

import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { pickDateTime } from "@/platform/pickDateTime";

import { parseToDate, textOfDate } from "../model/wallClock";
import { FieldLabel, useFieldStyles } from "./fields";

type DateTimeFieldProps = {
  mode: "date" | "time";
  label?: string;
  /** "2026-05-20" or "12:00", in the device's own time. */
  value: string;
  onChange: (value: string) => void;
};

export function DateTimeField({ mode, label, value, onChange }: DateTimeFieldProps) {
  const styles = useFieldStyles();
  async function pick() {
    const chosen = await pickDateTime(mode, parseToDate(mode, value));
    if (chosen) onChange(textOfDate(mode, chosen));
  }
  return (
    <View style={styles.field}>
      {!!label && <FieldLabel>{label}</FieldLabel>}
      <Touchable style={styles.box} aria-label={label} onPress={() => void pick()}>
        <Text style={styles.value}>{value}</Text>
        <Icon of={mode === "date" ? Calendar : AlarmClock} size={24} />
      </Touchable>
    </View>
  );
}

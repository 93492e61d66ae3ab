import { LinearGradient } from "expo-linear-gradient";
import AlarmClock from "lucide-react-native/icons/alarm-clock";
import Calendar from "lucide-react-native/icons/calendar";
import { StyleSheet, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { fieldRow } from "@/core/views/controls/fieldRow";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { pickDateTime } from "@/platform/pickDateTime";
import { type TextKey, useTranslation } from "@/texts";

import { WEEKDAYS } from "../canvas/words";
import { CUSTOM_FREQUENCY, ONCE, REPEATEDLY, type TimedTriggerConfig } from "../model/triggers";
import { parseToDate, textOfDate } from "../model/wallClock";
import { Choice, Field, type FieldsProps, Row, toggled } from "./fields";

/** When the task starts by itself: on one day, or on some days of the week. */
export function TimedFields(fields: FieldsProps<TimedTriggerConfig>) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { mode, weekdays = [], date, endDate = date } = fields.config;
  /** If the user has not chosen an end date, the end date must not follow a change of the date. */
  const changeDate = (changed: Partial<TimedTriggerConfig>) => fields.change({ endDate, ...changed });
  return (
    <>
      <Row>
        <Choice {...fields} name="mode" label="smartTask.config.config" words={[ONCE, REPEATEDLY]} />
      </Row>
      {mode === ONCE ? (
        <Row>
          <DateTimeField {...fields} change={changeDate} name="date" label="smartTask.timedTrigger.date" />
          <DateTimeField {...fields} name="time" label="smartTask.timedTrigger.time" />
        </Row>
      ) : (
        <>
          <Row>
            <Choice {...fields} name="frequency" label="smartTask.timedTrigger.frequency" words={[CUSTOM_FREQUENCY]} />
          </Row>
          <Row>
            <Field label="smartTask.timedTrigger.weekdayHint">
              <View style={styles.days}>
                {WEEKDAYS.map((name, day) => {
                  const isChosen = weekdays.includes(day);
                  return (
                    <Touchable
                      key={name}
                      style={styles.day}
                      role="checkbox"
                      aria-checked={isChosen}
                      onPress={() => fields.change({ weekdays: toggled(weekdays, day) })}
                    >
                      {isChosen && (
                        <LinearGradient style={StyleSheet.absoluteFill} colors={[colors.event, "#62279C"]} />
                      )}
                      <Text style={[styles.dayName, isChosen && styles.chosen]}>
                        {t(`smartTask.timedTrigger.weekday.${name}`)}
                      </Text>
                    </Touchable>
                  );
                })}
              </View>
            </Field>
          </Row>
          {/* The date on which the repetition ends, and the time at which the task starts each day. */}
          <Row>
            <DateTimeField {...fields} name="endDate" label="smartTask.timedTrigger.endTime" />
            <DateTimeField {...fields} name="time" label="smartTask.timedTrigger.time" />
          </Row>
        </>
      )}
    </>
  );
}

type DateTimeFieldProps = FieldsProps<TimedTriggerConfig> & { name: "date" | "endDate" | "time"; label: TextKey };

function DateTimeField({ config, change, name, label }: DateTimeFieldProps) {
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
      <Touchable style={styles.field} aria-label={t(label)} onPress={() => void pick()}>
        <Text style={styles.value}>{value}</Text>
        <Icon of={mode === "date" ? Calendar : AlarmClock} size={24} />
      </Touchable>
    </Field>
  );
}

const useStyles = designStyles({
  field: fieldRow,
  value: { flex: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  days: { flexDirection: "row", justifyContent: "space-between" },
  day: { ...centered, square: 54, borderRadius: 12, overflow: "hidden", backgroundColor: colors.well },
  dayName: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.muted },
  chosen: { color: colors.text },
});

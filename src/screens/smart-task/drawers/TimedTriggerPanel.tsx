import { LinearGradient } from "expo-linear-gradient";
import AlarmClock from "lucide-react-native/icons/alarm-clock";
import ChevronDown from "lucide-react-native/icons/chevron-down";
import { useState } from "react";
import { StyleSheet, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { CUSTOM_FREQUENCY, ONCE, type TimedTriggerConfig } from "../model/triggers";
import { DateTimeField } from "./DateTimeField";
import { Drawer } from "./Drawer";
import { FieldLabel, useFieldStyles } from "./fields";
import { OptionField } from "./OptionField";
import { modeOptions } from "./options";

type TimedTriggerPanelProps = {
  config: TimedTriggerConfig;
  onSave: (config: TimedTriggerConfig) => void;
  onDelete?: () => void;
  onSwitch: () => void;
  onClose: () => void;
};

const weekdays = ["sun", "mon", "tue", "wed", "thu", "fri", "sat"] as const;

/** When the task sets itself off: on one day, or on some days of the week. */
export function TimedTriggerPanel({ config: initial, onSave, ...frame }: TimedTriggerPanelProps) {
  const styles = { ...useFieldStyles(), ...useStyles() };
  const { t } = useTranslation();
  const [config, setConfig] = useState<Required<TimedTriggerConfig>>({
    mode: initial.mode,
    date: initial.date,
    time: initial.time ?? "12:00",
    frequency: initial.frequency ?? CUSTOM_FREQUENCY,
    weekdays: initial.weekdays ?? [],
    endDate: initial.endDate ?? initial.date,
  });
  const [isModeOpen, setIsModeOpen] = useState(false);
  const { mode, date, time, frequency, weekdays: days, endDate } = config;
  const change = (changed: Partial<TimedTriggerConfig>) => setConfig({ ...config, ...changed });
  const toggle = (day: number) =>
    change({ weekdays: days.includes(day) ? days.filter((other) => other !== day) : [...days, day] });
  return (
    <Drawer
      {...frame}
      icon={AlarmClock}
      title={t("smartTask.trigger.timed")}
      onSave={() => onSave(mode === ONCE ? { mode, date, time } : config)}
    >
      <FieldLabel>{t("smartTask.config.config")}</FieldLabel>
      <View style={styles.group}>
        <OptionField
          options={modeOptions}
          value={mode}
          onChange={(value) => {
            change({ mode: value as TimedTriggerConfig["mode"] });
            setIsModeOpen(false);
          }}
          isOpen={isModeOpen}
          onToggle={() => setIsModeOpen(!isModeOpen)}
          isPushing
        />
      </View>
      {mode === ONCE ? (
        <View style={styles.pair}>
          <DateTimeField
            mode="date"
            label={t("smartTask.timedTrigger.date")}
            value={date}
            onChange={(value) => change({ date: value })}
          />
          <DateTimeField
            mode="time"
            label={t("smartTask.timedTrigger.time")}
            value={time}
            onChange={(value) => change({ time: value })}
          />
        </View>
      ) : (
        <>
          <FieldLabel>{t("smartTask.timedTrigger.frequency")}</FieldLabel>
          <View style={[styles.box, styles.group]}>
            <Text style={styles.value}>
              {frequency === CUSTOM_FREQUENCY ? t("smartTask.timedTrigger.customFrequency") : frequency}
            </Text>
            <Icon of={ChevronDown} size={24} color={colors.muted} />
          </View>
          <FieldLabel>{t("smartTask.timedTrigger.weekdayHint")}</FieldLabel>
          <View style={[styles.days, styles.group]}>
            {weekdays.map((name, day) => (
              <Touchable
                key={name}
                style={styles.day}
                role="checkbox"
                aria-checked={days.includes(day)}
                onPress={() => toggle(day)}
              >
                {days.includes(day) && (
                  <LinearGradient style={StyleSheet.absoluteFill} colors={[colors.event, "#62279C"]} />
                )}
                <Text style={[styles.dayName, days.includes(day) && styles.chosen]}>
                  {t(`smartTask.timedTrigger.weekday.${name}`)}
                </Text>
              </Touchable>
            ))}
          </View>
          <FieldLabel>{t("smartTask.timedTrigger.endTime")}</FieldLabel>
          <View style={styles.pair}>
            <DateTimeField mode="date" value={endDate} onChange={(value) => change({ endDate: value })} />
            <DateTimeField mode="time" value={time} onChange={(value) => change({ time: value })} />
          </View>
        </>
      )}
    </Drawer>
  );
}

const useStyles = designStyles({
  group: { flexDirection: "row", marginBottom: 20 },
  pair: { flexDirection: "row", gap: 16 },
  days: { justifyContent: "space-between" },
  day: {
    square: 54,
    alignItems: "center",
    justifyContent: "center",
    borderRadius: 12,
    overflow: "hidden",
    backgroundColor: colors.well,
  },
  dayName: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.muted },
  chosen: { color: colors.text },
});

import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { Select } from "@/core/overlays/Select";
import { bareInput } from "@/core/views/controls/bareInput";
import { fieldRow } from "@/core/views/controls/fieldRow";
import { Radio } from "@/core/views/controls/Radio";
import { TextField } from "@/core/views/controls/TextField";
import { Input } from "@/platform/Input";
import { i18n, type TextKey, useTranslation } from "@/texts";

import { stationMotions } from "../tasks/stationMotions";
import type { StationFormValues } from "../tasks/robotTask";
import { FormField } from "./FormField";
import { emptyForm, formErrorsOf, stationMaxLengths } from "./formRules";
import { useExpressions } from "./useExpressions";

type InfoModalProps = {
  type: "add" | "edit" | "view";
  initialData?: StationFormValues;
  onConfirm: (values: StationFormValues) => void;
  onClose: () => void;
};

const form = "map.stationCreate.infoModal";

/**
 * The form for what the robot says and does at a guide point. It is mounted only while it is open, so that it starts
 * afresh.
 */
export function InfoModal({ type, initialData = emptyForm, onConfirm, onClose }: InfoModalProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const expressions = useExpressions();
  const [values, setValues] = useState(initialData);
  const [isTried, setIsTried] = useState(false);
  const isReadOnly = type === "view";
  const errors = isTried ? formErrorsOf(values) : {};
  const change = (fields: Partial<StationFormValues>) => setValues((now) => ({ ...now, ...fields }));
  const submit = () => {
    if (Object.keys(formErrorsOf(values)).length > 0) return setIsTried(true);
    onClose();
    onConfirm(values);
  };

  const choice = (field: "emotion" | "action", names: readonly string[]) => {
    const label = t(`${form}.labels.${field}`);
    const none = { value: "", label: t(`${form}.none`) };
    /** Some robots have expressions or motions that the texts do not know. Their own names are shown. */
    const nameOf = (name: string) => {
      const key = `${form}.${field}s.${name}`;
      return i18n.exists(key) ? t(key as TextKey) : name;
    };
    return (
      <FormField label={label}>
        {isReadOnly ? (
          <TextField aria-label={label} readOnly value={nameOf(values[field])} onChangeText={() => {}} />
        ) : (
          <Select
            label={label}
            value={values[field]}
            options={[...(values[field] ? [none] : []), ...names.map((each) => ({ value: each, label: nameOf(each) }))]}
            placeholder={t(`${form}.placeholders.${field}`)}
            onChange={(chosen) => change({ [field]: chosen })}
          />
        )}
      </FormField>
    );
  };
  const written = (field: "name" | "broadcast") => ({
    "aria-label": t(`${form}.labels.${field}`),
    placeholder: isReadOnly ? undefined : t(`${form}.placeholders.${field}`),
    readOnly: isReadOnly,
    value: values[field],
    onChangeText: (text: string) => change({ [field]: text }),
  });
  const counter = (field: "name" | "broadcast") =>
    !isReadOnly && (
      <Text style={[styles.counter, values[field].length > stationMaxLengths[field] && styles.tooMuch]}>
        {`${values[field].length}/${stationMaxLengths[field]}`}
      </Text>
    );
  return (
    <DialogCard
      isOpen
      title={t(`${form}.title.${type}`)}
      hasCross
      width={1080}
      minHeight={664}
      onClose={onClose}
      // People tap outside to close the keyboard. That must not discard their changes.
      closesBeside={JSON.stringify(values) === JSON.stringify(initialData)}
    >
      <View style={styles.body}>
        <View style={styles.left}>
          <FormField label={t(`${form}.labels.name`)} isRequired={!isReadOnly}>
            <TextField {...written("name")} error={errors.name && t(errors.name)}>
              {counter("name")}
            </TextField>
          </FormField>
          {choice("emotion", expressions)}
          {choice("action", stationMotions)}
          <FormField label={t(`${form}.labels.vipCheck`)}>
            <View style={styles.radios}>
              {(["enable", "disable"] as const).map((check) => (
                <Radio
                  key={check}
                  label={t(`${form}.vipOptions.${check}`)}
                  isChosen={values.vipCheck === check}
                  disabled={isReadOnly}
                  restColor={colors.body}
                  onChoose={() => change({ vipCheck: check })}
                />
              ))}
            </View>
          </FormField>
        </View>
        <FormField
          style={styles.right}
          label={t(`${form}.labels.broadcast`)}
          error={errors.broadcast && t(errors.broadcast)}
        >
          <View style={styles.area}>
            <Input
              {...written("broadcast")}
              style={styles.broadcast}
              placeholderTextColor={colors.muted}
              selectionColor={colors.go}
              multiline
            />
            {counter("broadcast")}
          </View>
        </FormField>
      </View>
      {!isReadOnly && (
        <DialogFooter
          buttons={[
            { label: t("common.cancel"), color: colors.body, onPress: onClose },
            { label: t("common.submit"), color: colors.stopText, isMain: true, onPress: submit },
          ]}
        />
      )}
    </DialogCard>
  );
}

const useStyles = designStyles({
  body: { flex: 1, flexDirection: "row", gap: 32, paddingTop: 20, paddingBottom: 28, paddingHorizontal: 32 },
  left: { flex: 4, justifyContent: "space-between" },
  right: { flex: 6 },
  radios: { ...inRow, height: 36, gap: 48 },
  area: {
    ...fieldRow,
    flex: 1,
    height: "auto",
    flexDirection: "column",
    alignItems: "stretch",
    gap: 0,
    paddingTop: 18,
    paddingBottom: 14,
  },
  broadcast: { ...bareInput, height: "auto", lineHeight: 31, fontWeight: "400", textAlignVertical: "top" },
  counter: { fontSize: 16, lineHeight: 24, fontVariant: ["tabular-nums"], textAlign: "right", color: colors.muted },
  tooMuch: { color: colors.stopText },
});

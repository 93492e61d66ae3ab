import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { Select } from "@/core/overlays/Select";
import { Radio } from "@/core/views/controls/Radio";
import { TextField } from "@/core/views/controls/TextField";
import { Input } from "@/platform/Input";
import { i18n, type TextKey, useTranslation } from "@/texts";

import { isMotion, motions } from "../tasks/motions";
import type { StationFormValues } from "../tasks/robotTask";
import { FormField } from "./FormField";
import { faultsOf, MOST } from "./formRules";
import { useStyles } from "./StationForm.styles";

type StationFormProps = {
  values: StationFormValues;
  onChange: (fields: Partial<StationFormValues>) => void;
  isReadOnly: boolean;
  /** That the robot can make. */
  expressions: string[];
  onCancel: () => void;
  onSubmit: () => void;
};

const form = "map.stationCreate.infoModal";

export function StationForm({ values, onChange, isReadOnly, expressions, onCancel, onSubmit }: StationFormProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isTried, setIsTried] = useState(false);
  const { name, emotion, action, vipCheck, broadcast } = values;
  const faults = isTried ? faultsOf(values) : {};
  const errorOf = (fault?: TextKey) => fault && t(fault);
  /** A robot may have others than the texts know. */
  const expressionName = (expression: string) => {
    const key = `${form}.emotions.${expression}`;
    return i18n.exists(key) ? t(key as TextKey) : expression;
  };
  const motionName = (motion: string) => (isMotion(motion) ? t(`${form}.actions.${motion}` as TextKey) : motion);
  const submit = () => {
    if (Object.keys(faultsOf(values)).length > 0) setIsTried(true);
    else onSubmit();
  };
  const choice = (
    field: "emotion" | "action",
    value: string,
    names: readonly string[],
    nameOf: (name: string) => string,
  ) =>
    isReadOnly ? (
      <View style={styles.box}>
        <Text style={styles.value} numberOfLines={1}>
          {nameOf(value)}
        </Text>
      </View>
    ) : (
      <Select
        label={t(`${form}.labels.${field}`)}
        value={value}
        options={names.map((each) => ({ value: each, label: nameOf(each) }))}
        placeholder={t(`${form}.placeholders.${field}`)}
        onChange={(chosen) => onChange({ [field]: chosen })}
      />
    );
  return (
    <>
      <View style={styles.body}>
        <View style={styles.left}>
          <FormField label={t(`${form}.labels.name`)} isRequired={!isReadOnly}>
            <TextField
              aria-label={t(`${form}.labels.name`)}
              placeholder={isReadOnly ? undefined : t(`${form}.placeholders.name`)}
              readOnly={isReadOnly}
              value={name}
              onChangeText={(text) => onChange({ name: text })}
              error={errorOf(faults.name)}
            >
              {!isReadOnly && <Counter length={name.length} most={MOST.name} />}
            </TextField>
          </FormField>
          <FormField label={t(`${form}.labels.emotion`)}>
            {choice("emotion", emotion, expressions, expressionName)}
          </FormField>
          <FormField label={t(`${form}.labels.action`)}>{choice("action", action, motions, motionName)}</FormField>
          <FormField label={t(`${form}.labels.vipCheck`)}>
            <View style={styles.radios}>
              {(["enable", "disable"] as const).map((check) => (
                <Radio
                  key={check}
                  label={t(`${form}.vipOptions.${check}`)}
                  isChosen={vipCheck === check}
                  disabled={isReadOnly}
                  restColor={colors.body}
                  onChoose={() => onChange({ vipCheck: check })}
                />
              ))}
            </View>
          </FormField>
        </View>
        <FormField style={styles.right} label={t(`${form}.labels.broadcast`)} error={errorOf(faults.broadcast)}>
          <View style={[styles.box, styles.area]}>
            <Input
              style={styles.broadcast}
              aria-label={t(`${form}.labels.broadcast`)}
              placeholder={isReadOnly ? undefined : t(`${form}.placeholders.broadcast`)}
              placeholderTextColor={colors.muted}
              selectionColor={colors.go}
              multiline
              readOnly={isReadOnly}
              value={broadcast}
              onChangeText={(text) => onChange({ broadcast: text })}
            />
            {!isReadOnly && <Counter length={broadcast.length} most={MOST.broadcast} />}
          </View>
        </FormField>
      </View>
      {!isReadOnly && (
        <DialogFooter
          buttons={[
            { label: t("common.cancel"), color: colors.body, onPress: onCancel },
            { label: t("common.submit"), color: colors.stopText, isMain: true, onPress: submit },
          ]}
        />
      )}
    </>
  );
}

function Counter({ length, most }: { length: number; most: number }) {
  const styles = useStyles();
  return <Text style={[styles.counter, length > most && styles.tooMuch]}>{`${length}/${most}`}</Text>;
}

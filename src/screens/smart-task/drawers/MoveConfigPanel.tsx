import Move from "lucide-react-native/icons/move";
import { useState } from "react";
import { Text, View } from "react-native";

import moveLight from "@/assets/smart-task/move-light.webp";
import move from "@/assets/smart-task/move.webp";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { bareInput } from "@/core/views/controls/bareInput";
import { Input } from "@/platform/Input";
import { type TextKey, useTranslation } from "@/texts";

import type { MoveConfig } from "../model/walks";
import type { ConfigPanelProps } from "./ConfigPanelProps";
import { Drawer } from "./Drawer";
import { FieldError, FieldLabel, Note, useFieldStyles } from "./fields";
import { OptionField } from "./OptionField";
import { moveDirectionOptions, speedOptions } from "./options";
import { useConfig } from "./useConfig";

type Errors = Partial<Record<keyof MoveConfig, TextKey>>;
const isBlank = (text: string) => !text.trim();

export function MoveConfigPanel({ initialConfig, onSave, onSwitch, ...frame }: ConfigPanelProps<MoveConfig>) {
  const styles = { ...useFieldStyles(), ...useStyles() };
  const { t } = useTranslation();
  const { config, change, listOf, closeList } = useConfig({
    speed: "缓慢",
    direction: "前进",
    distance: "3",
    ...initialConfig,
  });
  const [errors, setErrors] = useState<Errors>({});
  const { speed, direction, distance } = config;

  const errorOf = (field: keyof MoveConfig) => {
    const error = errors[field];
    return error && t(error);
  };
  const fieldOf = (field: "speed" | "direction") => ({
    ...listOf(field),
    placeholder: t("smartTask.config.selectPlaceholder"),
    hidesUnknown: true,
    error: errorOf(field),
    isRequired: true,
  });
  function changeDistance(text: string) {
    change({ distance: text });
    if (!isBlank(text)) setErrors({ ...errors, distance: undefined });
  }
  function save() {
    const wrong: Errors = {
      ...(isBlank(direction) && { direction: "smartTask.move.errDirection" }),
      ...(isBlank(speed) && { speed: "smartTask.move.errSpeed" }),
      ...(isBlank(distance) && { distance: "smartTask.move.errDistance" }),
    };
    setErrors(wrong);
    closeList();
    if (Object.keys(wrong).length === 0)
      onSave({ speed: speed.trim(), direction: direction.trim(), distance: distance.trim() });
  }

  return (
    <Drawer
      {...frame}
      icon={Move}
      title={t("smartTask.actions.move")}
      picture={{ picture: move, light: moveLight, height: 220 }}
      onSwitch={() => onSwitch(config)}
      onSave={save}
    >
      <View style={styles.selects}>
        <OptionField label={t("smartTask.config.direction")} options={moveDirectionOptions} {...fieldOf("direction")} />
        <OptionField label={t("smartTask.config.speed")} options={speedOptions} {...fieldOf("speed")} />
      </View>
      <FieldLabel isRequired>{t("smartTask.move.distance")}</FieldLabel>
      <View style={styles.distance}>
        <View style={styles.field}>
          <View style={[styles.box, !!errors.distance && styles.wrong]}>
            <Input
              style={styles.input}
              aria-label={t("smartTask.move.distance")}
              selectionColor={colors.go}
              keyboardType="numeric"
              value={distance}
              onChangeText={changeDistance}
            />
          </View>
          <FieldError>{errorOf("distance")}</FieldError>
        </View>
        <Text style={styles.unit}>{t("smartTask.move.meter")}</Text>
      </View>
      <Note>{t("smartTask.move.note")}</Note>
    </Drawer>
  );
}

const useStyles = designStyles({
  selects: { zIndex: 1, flexDirection: "row", gap: 16, marginBottom: 20 },
  distance: { flexDirection: "row", gap: 16 },
  input: bareInput,
  unit: { flex: 1, paddingTop: 16, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
});

import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { TextField } from "@/core/views/controls/TextField";
import { useTranslation } from "@/texts";

import { isValidDistance, MOVE_DIRECTIONS, type MoveConfig, SPEEDS } from "../model/walks";
import { Choice, Field, type FieldsProps, Note, Row } from "./fields";

export function MoveFields(fields: FieldsProps<MoveConfig>) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { config, change, isTried } = fields;
  const choice = { ...fields, isRequired: true, placeholder: t("smartTask.config.selectPlaceholder") };
  const isWrong = isTried && !isValidDistance(config.distance);
  return (
    <>
      <Row>
        <Choice {...choice} name="direction" label="smartTask.config.direction" words={MOVE_DIRECTIONS} />
        <Choice {...choice} name="speed" label="smartTask.config.speed" words={SPEEDS} />
      </Row>
      <Row>
        <Field label="smartTask.move.distance" isRequired error={isWrong && "smartTask.move.errDistance"}>
          <TextField
            aria-label={t("smartTask.move.distance")}
            keyboardType="numeric"
            isWrong={isWrong}
            value={config.distance}
            onChangeText={(distance) => change({ distance })}
          />
        </Field>
        <Text style={styles.unit}>{t("smartTask.move.meter")}</Text>
      </Row>
      <Note>{t("smartTask.move.note")}</Note>
    </>
  );
}

const useStyles = designStyles({
  // The unit is aligned with the field, not with the label above the field.
  unit: { flex: 1, paddingTop: 50, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
});

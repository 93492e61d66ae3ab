import { View } from "react-native";

import { useTranslation } from "@/texts";

import { SPEEDS, TURN_ANGLES, TURN_DIRECTIONS, type TurnConfig } from "../model/walks";
import { Choice, type FieldsProps, Note, Row } from "./fields";

export function TurnFields(fields: FieldsProps<TurnConfig>) {
  const { t } = useTranslation();
  return (
    <>
      <Row>
        <Choice {...fields} name="direction" label="smartTask.config.direction" isRequired words={TURN_DIRECTIONS} />
        <Choice {...fields} name="speed" label="smartTask.config.speed" isRequired words={SPEEDS} />
      </Row>
      <Row>
        <Choice {...fields} name="angle" label="smartTask.config.angle" isRequired words={TURN_ANGLES} />
        <View style={{ flex: 1 }} />
      </Row>
      <Note>{t("smartTask.turn.note")}</Note>
    </>
  );
}

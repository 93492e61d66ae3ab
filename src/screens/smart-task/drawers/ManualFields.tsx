import { useTranslation } from "@/texts";

import { BY_CONSOLE, BY_GAMEPAD, GAMEPAD_KEYS, GAMEPAD_PRESSES, type ManualTriggerConfig } from "../model/triggers";
import { Choice, type FieldsProps, Note, Row } from "./fields";

/** How the user starts the task by hand. The gamepad can't be chosen: it only appears in tasks that already use it. */
export function ManualFields(fields: FieldsProps<ManualTriggerConfig>) {
  const { t } = useTranslation();
  const isByGamepad = fields.config.method === BY_GAMEPAD;
  return (
    <>
      <Row>
        <Choice {...fields} name="method" label="smartTask.config.config" isRequired words={[BY_CONSOLE]} />
      </Row>
      {isByGamepad ? (
        <Row>
          <Choice {...fields} name="key" label="smartTask.manualTrigger.keyLabel" isRequired words={GAMEPAD_KEYS} />
          <Choice
            {...fields}
            name="frequency"
            label="smartTask.manualTrigger.freqLabel"
            isRequired
            words={GAMEPAD_PRESSES}
          />
        </Row>
      ) : (
        <Note>{t("smartTask.manualTrigger.consoleDesc")}</Note>
      )}
    </>
  );
}

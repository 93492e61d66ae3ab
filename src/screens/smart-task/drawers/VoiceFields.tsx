import Mic from "lucide-react-native/icons/mic";
import Type from "lucide-react-native/icons/type";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { bareInput } from "@/core/views/controls/bareInput";
import { fieldRow } from "@/core/views/controls/fieldRow";
import { Icon } from "@/core/views/Icon";
import { PlayIcon } from "@/core/views/icons/drawnIcons";
import { Input } from "@/platform/Input";
import { useTranslation } from "@/texts";

import { translateWord } from "../canvas/words";
import { type VoiceConfig, VOICES } from "../model/speech";
import { CardTitle, CardChoice, Field, type FieldsProps, Row, useCardStyle } from "./fields";

const MAX_LENGTH = 300;

/** What the robot says, and in which voice. */
export function VoiceFields(fields: FieldsProps<VoiceConfig>) {
  const styles = useStyles();
  const card = useCardStyle();
  const { t } = useTranslation();
  const { text, voice } = fields.config;
  return (
    <>
      <Row>
        <Field label="smartTask.customVoice.selectMethod" isRequired>
          <Row>
            <View style={[card, styles.method, styles.chosen]}>
              <View style={[styles.tile, styles.lit]}>
                <Icon of={Type} size={24} />
              </View>
              <CardTitle
                title={t("smartTask.customVoice.textInput")}
                subtitle={t("smartTask.customVoice.textInputDesc")}
              />
            </View>
            <View style={[card, styles.method, styles.later]}>
              <View style={styles.tile}>
                <Icon of={Mic} size={24} />
              </View>
              <CardTitle title={t("smartTask.customVoice.recordAudio")} subtitle={t("common.comingSoon")} />
            </View>
          </Row>
        </Field>
      </Row>
      <Row>
        <Field label="smartTask.customVoice.textInput" isRequired>
          <View style={styles.box}>
            <Input
              style={styles.input}
              aria-label={t("smartTask.customVoice.textInput")}
              placeholder={t("smartTask.customVoice.textPlaceholder")}
              placeholderTextColor={colors.muted}
              selectionColor={colors.go}
              multiline
              maxLength={MAX_LENGTH}
              value={text}
              onChangeText={(typed) => typed.length <= MAX_LENGTH && fields.change({ text: typed })}
            />
            <Text style={styles.count}>{`${text.length}/${MAX_LENGTH}`}</Text>
          </View>
        </Field>
      </Row>
      <Row>
        <Field label="smartTask.customVoice.voiceLabel" isRequired>
          <CardChoice {...fields} name="voice" words={VOICES} title={translateWord(t, voice)}>
            <Icon of={PlayIcon} size={24} color={colors.muted} />
          </CardChoice>
        </Field>
      </Row>
    </>
  );
}

const useStyles = designStyles({
  method: { flex: 1, paddingHorizontal: 12 },
  chosen: { backgroundColor: colors.control },
  later: { opacity: 0.6 },
  tile: { ...centered, square: 44, borderRadius: 10, backgroundColor: colors.control },
  lit: { backgroundColor: colors.go },
  box: { ...fieldRow, height: 200, flexDirection: "column", alignItems: "stretch", gap: 0, paddingVertical: 12 },
  input: { ...bareInput, height: "auto", fontSize: 18, lineHeight: 26, textAlignVertical: "top" },
  count: { fontSize: 14, lineHeight: 20, textAlign: "right", color: colors.muted },
});

import { ScrollView, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfigSwitch } from "@/core/views/controls/ConfigSwitch";
import { TextField } from "@/core/views/controls/TextField";
import { FADE_HEIGHT, FadedList } from "@/core/views/FadedList";
import { Icon } from "@/core/views/Icon";
import { PlayIcon } from "@/core/views/icons/drawnIcons";
import { useTranslation } from "@/texts";

import { translateWord } from "../canvas/words";
import { type DialogueConfig, DURATION_UNITS, DIALOGUE_FEATURES, VOICES, WAKE_WORDS } from "../model/speech";
import { CardTitle, CardChoice, Field, type FieldsProps, Row, toggled, useCardStyle, WordSelect } from "./fields";

export function DialogueFields(fields: FieldsProps<DialogueConfig>) {
  const styles = useStyles();
  const card = useCardStyle();
  const { t } = useTranslation();
  const { config, change } = fields;
  const { duration, voice, wakeWord, features } = config;
  return (
    <FadedList style={styles.list} background={colors.surface}>
      <ScrollView
        contentContainerStyle={styles.content}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
      >
        <Row>
          <Field label="smartTask.dialogue.durationLabel" isRequired>
            <View style={styles.sentence}>
              <Text style={styles.words}>{t("smartTask.dialogue.durationDesc")}</Text>
              <TextField
                style={styles.duration}
                aria-label={t("smartTask.dialogue.durationLabel")}
                keyboardType="numeric"
                value={duration}
                onChangeText={(typed) => change({ duration: typed })}
              />
              <WordSelect
                {...fields}
                name="durationUnit"
                style={styles.unit}
                label={t("smartTask.dialogue.durationLabel")}
                words={DURATION_UNITS}
              />
            </View>
          </Field>
        </Row>
        <Row>
          <Field label="smartTask.dialogue.configLabel" isRequired>
            <View style={styles.cards}>
              <CardChoice
                {...fields}
                name="voice"
                words={VOICES}
                title={t("smartTask.dialogue.voice")}
                subtitle={t("smartTask.dialogue.currentVoice", { voice: translateWord(t, voice) })}
              >
                <Icon of={PlayIcon} size={24} color={colors.muted} />
              </CardChoice>
              <CardChoice
                {...fields}
                name="wakeWord"
                words={WAKE_WORDS}
                title={t("smartTask.dialogue.wakeWord")}
                subtitle={t("smartTask.dialogue.currentWakeWord", { wakeWord })}
              />
              {DIALOGUE_FEATURES.map((feature) => (
                <View key={feature} style={card}>
                  <CardTitle
                    title={t(`smartTask.dialogue.${feature}`)}
                    subtitle={t(`smartTask.dialogue.${feature}Desc`)}
                  />
                  <ConfigSwitch
                    value={features.includes(feature)}
                    onValueChange={() => change({ features: toggled(features, feature) })}
                    label={t(`smartTask.dialogue.${feature}`)}
                  />
                </View>
              ))}
            </View>
          </Field>
        </Row>
      </ScrollView>
    </FadedList>
  );
}

const useStyles = designStyles({
  list: { flex: 1, marginBottom: 16 },
  content: { gap: 16, paddingBottom: FADE_HEIGHT },
  sentence: { flexDirection: "row", alignItems: "flex-start", gap: 12 },
  words: { flex: 1, paddingTop: 4, fontSize: 18, lineHeight: 26, color: colors.text },
  duration: { width: 76 },
  unit: { width: 160, paddingHorizontal: 16 },
  cards: { gap: 16 },
});

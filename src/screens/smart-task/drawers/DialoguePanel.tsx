import MessagesSquare from "lucide-react-native/icons/messages-square";
import { ScrollView, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { bareInput } from "@/core/views/controls/bareInput";
import { ConfigSwitch } from "@/core/views/controls/ConfigSwitch";
import { FADE, FadedList } from "@/core/views/FadedList";
import { Icon } from "@/core/views/Icon";
import { Play } from "@/core/views/icons/drawnIcons";
import { Input } from "@/platform/Input";
import { useTranslation } from "@/texts";

import { type DialogueConfig, FEATURES, WAKE_WORDS } from "../model/speech";
import type { ConfigPanelProps } from "./ConfigPanelProps";
import { Drawer } from "./Drawer";
import { FieldLabel, useFieldStyles } from "./fields";
import { OptionCard } from "./OptionCard";
import { OptionField } from "./OptionField";
import { unitOptions, voiceName, voiceOptions, wakeWordOptions } from "./options";
import { useConfig } from "./useConfig";

const atFirst: DialogueConfig = {
  duration: "18",
  durationUnit: "分钟",
  voice: "温柔女生",
  wakeWord: WAKE_WORDS[0],
  continuousCommand: true,
  dialectRecognition: true,
  childVoiceRecognition: true,
  multimodalInteraction: true,
};

/** How long the robot talks with people, and what it understands. */
export function DialoguePanel({ initialConfig, onSave, onSwitch, ...frame }: ConfigPanelProps<DialogueConfig>) {
  const styles = { ...useFieldStyles(), ...useStyles() };
  const { t } = useTranslation();
  const { config, change, listOf } = useConfig({ ...atFirst, ...initialConfig });
  return (
    <Drawer
      {...frame}
      icon={MessagesSquare}
      title={t("smartTask.actions.dialogue")}
      onSwitch={() => onSwitch(config)}
      onSave={() => onSave(config)}
    >
      <FadedList style={styles.list} ground={colors.surface}>
        <ScrollView
          contentContainerStyle={styles.content}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
        >
          <FieldLabel isRequired>{t("smartTask.dialogue.durationLabel")}</FieldLabel>
          <View style={styles.sentence}>
            <Text style={styles.words}>{t("smartTask.dialogue.durationDesc")}</Text>
            <View style={[styles.box, styles.narrow]}>
              <Input
                style={styles.input}
                aria-label={t("smartTask.dialogue.durationLabel")}
                selectionColor={colors.go}
                keyboardType="numeric"
                value={config.duration}
                onChangeText={(duration) => change({ duration })}
              />
            </View>
            <View style={styles.unit}>
              <OptionField options={unitOptions} isPushing {...listOf("durationUnit")} />
            </View>
          </View>
          <FieldLabel isRequired>{t("smartTask.dialogue.configLabel")}</FieldLabel>
          <View style={styles.cards}>
            <OptionCard
              title={t("smartTask.dialogue.voice")}
              subtitle={t("smartTask.dialogue.currentVoice", { voice: voiceName(t, config.voice) })}
              options={voiceOptions}
              {...listOf("voice")}
            >
              <Icon of={Play} size={24} color={colors.muted} />
            </OptionCard>
            <OptionCard
              title={t("smartTask.dialogue.wakeWord")}
              subtitle={t("smartTask.dialogue.currentWakeWord", { wakeWord: config.wakeWord })}
              options={wakeWordOptions}
              {...listOf("wakeWord")}
            />
            {FEATURES.map((feature) => (
              <View key={feature} style={styles.card}>
                <View style={styles.about}>
                  <Text style={styles.title}>{t(`smartTask.dialogue.${feature}`)}</Text>
                  <Text style={styles.subtitle}>{t(`smartTask.dialogue.${feature}Desc`)}</Text>
                </View>
                <ConfigSwitch
                  value={config[feature]}
                  onValueChange={(isOn) => change({ [feature]: isOn })}
                  label={t(`smartTask.dialogue.${feature}`)}
                />
              </View>
            ))}
          </View>
        </ScrollView>
      </FadedList>
    </Drawer>
  );
}

const useStyles = designStyles({
  list: { flex: 1, marginBottom: 16 },
  content: { paddingBottom: FADE },
  sentence: { flexDirection: "row", alignItems: "flex-start", gap: 12, marginBottom: 20 },
  words: { flex: 1, paddingTop: 4, fontSize: 18, lineHeight: 26, color: colors.text },
  narrow: { width: 76 },
  input: bareInput,
  unit: { width: 148 },
  cards: { gap: 16 },
});

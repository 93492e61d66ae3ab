import Mic from "lucide-react-native/icons/mic";
import Speech from "lucide-react-native/icons/speech";
import Type from "lucide-react-native/icons/type";
import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Play } from "@/core/views/icons/drawnIcons";
import { Touchable } from "@/core/views/Touchable";
import { Input } from "@/platform/Input";
import { useTranslation } from "@/texts";

import { BY_TEXT, type VoiceConfig } from "../model/speech";
import type { ConfigPanelProps } from "./ConfigPanelProps";
import { Drawer } from "./Drawer";
import { FieldLabel } from "./fields";
import { OptionCard } from "./OptionCard";
import { voiceName, voiceOptions } from "./options";

const MOST = 300;

/** What the robot is to say, and in which voice. */
export function CustomVoicePanel({ initialConfig, onSave, onSwitch, ...frame }: ConfigPanelProps<VoiceConfig>) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [config, setConfig] = useState({ method: BY_TEXT, text: "", voice: "温柔女生", ...initialConfig });
  const [isOpen, setIsOpen] = useState(false);
  const { method, text, voice } = config;
  return (
    <Drawer
      {...frame}
      icon={Speech}
      title={t("smartTask.actions.customVoice")}
      onSwitch={() => onSwitch(config)}
      onSave={() => onSave(config)}
    >
      <FieldLabel isRequired>{t("smartTask.customVoice.selectMethod")}</FieldLabel>
      <View style={styles.methods}>
        <Touchable
          style={[styles.method, method === BY_TEXT && styles.chosen]}
          aria-selected={method === BY_TEXT}
          onPress={() => setConfig({ ...config, method: BY_TEXT })}
        >
          <Method
            icon={Type}
            color={method === BY_TEXT ? colors.go : undefined}
            title={t("smartTask.customVoice.textInput")}
            subtitle={t("smartTask.customVoice.textInputDesc")}
          />
        </Touchable>
        <View style={[styles.method, styles.later]}>
          <Method icon={Mic} title={t("smartTask.customVoice.recordAudio")} subtitle={t("common.comingSoon")} />
        </View>
      </View>
      <FieldLabel isRequired>{t("smartTask.customVoice.textInput")}</FieldLabel>
      <View style={styles.box}>
        <Input
          style={styles.input}
          aria-label={t("smartTask.customVoice.textInput")}
          placeholder={t("smartTask.customVoice.textPlaceholder")}
          placeholderTextColor={colors.muted}
          selectionColor={colors.go}
          multiline
          maxLength={MOST}
          value={text}
          onChangeText={(typed) => typed.length <= MOST && setConfig({ ...config, text: typed })}
        />
        <Text style={styles.count}>{`${text.length}/${MOST}`}</Text>
      </View>
      <FieldLabel isRequired>{t("smartTask.customVoice.voiceLabel")}</FieldLabel>
      <OptionCard
        title={voiceName(t, voice)}
        options={voiceOptions}
        value={voice}
        onChange={(value) => {
          setConfig({ ...config, voice: value });
          setIsOpen(false);
        }}
        isOpen={isOpen}
        onToggle={() => setIsOpen(!isOpen)}
        opensUp
      >
        <Icon of={Play} size={24} color={colors.muted} />
      </OptionCard>
    </Drawer>
  );
}

type MethodProps = { icon: Drawing; color?: string; title: string; subtitle: string };

function Method({ icon, color = colors.control, title, subtitle }: MethodProps) {
  const styles = useStyles();
  return (
    <>
      <View style={[styles.tile, { backgroundColor: color }]}>
        <Icon of={icon} size={24} />
      </View>
      <View style={styles.about}>
        <Text style={styles.title} numberOfLines={1}>
          {title}
        </Text>
        <Text style={styles.subtitle} numberOfLines={2}>
          {subtitle}
        </Text>
      </View>
    </>
  );
}

const useStyles = designStyles({
  methods: { flexDirection: "row", gap: 16, marginBottom: 16 },
  method: {
    flex: 1,
    height: 98,
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.edge,
    backgroundColor: colors.well,
  },
  chosen: { borderColor: colors.pressed, backgroundColor: colors.control },
  later: { opacity: 0.6 },
  tile: { square: 44, alignItems: "center", justifyContent: "center", borderRadius: 10 },
  about: { flex: 1, gap: 4 },
  title: { fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.text },
  subtitle: { fontSize: 14, lineHeight: 20, color: colors.muted },
  box: {
    height: 200,
    marginBottom: 16,
    paddingVertical: 12,
    paddingHorizontal: 15,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.edge,
    backgroundColor: colors.well,
  },
  input: {
    flex: 1,
    padding: 0,
    fontSize: 18,
    lineHeight: 26,
    textAlignVertical: "top",
    color: colors.text,
    outlineWidth: 0,
    outlineStyle: "solid",
  },
  count: { fontSize: 14, lineHeight: 20, textAlign: "right", color: colors.muted },
});

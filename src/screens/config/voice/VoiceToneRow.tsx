import Volume1 from "lucide-react-native/icons/volume-1";
import Volume2 from "lucide-react-native/icons/volume-2";
import { ActivityIndicator, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { Badge } from "../parts/Badge";
import { SettingRow } from "../parts/SettingRow";
import type { useVoices } from "./useVoices";
import type { VoiceTone } from "./voiceTones";

type VoiceToneRowProps = {
  tone: VoiceTone;
  /** The voice in the row above. */
  above?: VoiceTone;
  isDefault: boolean;
  voices: ReturnType<typeof useVoices>;
};

export function VoiceToneRow({ tone, above, isDefault, voices }: VoiceToneRowProps) {
  const { current, playing, play, stop, changingTo, change } = voices;
  const styles = useStyles();
  const { t } = useTranslation();
  const isCurrent = tone.voice === current;
  const isPlaying = tone.voice === playing;
  const canSelect = !changingTo;
  const name = t(`config.voice.voiceTone.options.${tone.key}.name`);
  const preview = t(`config.voice.voiceTone.${isPlaying ? "stopPreview" : "preview"}`);
  const select = t("common.select");
  return (
    <>
      {/* The line above this row. It is hidden next to the highlighted row. */}
      <View style={[styles.line, (isCurrent || above?.voice === current) && styles.hidden]} />
      <SettingRow
        style={[styles.row, isCurrent && styles.current]}
        title={name}
        value={isDefault && <Badge label={t("config.voice.voiceTone.default")} />}
        description={t(`config.voice.voiceTone.options.${tone.key}.description`)}
      >
        <View style={styles.actions}>
          <LinkButton
            style={styles.preview}
            icon={isPlaying ? Volume2 : Volume1}
            color={isPlaying ? colors.go : colors.body}
            label={preview}
            aria-label={`${preview}: ${name}`}
            onPress={() => (isPlaying ? stop() : play(tone))}
          />
          {isCurrent ? (
            <View style={[styles.place, styles.inUse]}>
              <View style={styles.dot} />
              <Text style={[styles.label, { color: colors.go }]}>{t("config.voice.voiceTone.current")}</Text>
            </View>
          ) : (
            <Touchable
              style={[styles.place, styles.select, !canSelect && styles.off]}
              aria-label={`${select}: ${name}`}
              aria-busy={tone.voice === changingTo}
              disabled={!canSelect}
              onPress={() => change(tone.voice)}
            >
              {tone.voice === changingTo ? (
                <ActivityIndicator size="small" color={colors.text} />
              ) : (
                <Text style={[styles.label, { color: canSelect ? colors.text : colors.muted }]}>{select}</Text>
              )}
            </Touchable>
          )}
        </View>
      </SettingRow>
    </>
  );
}

const useStyles = designStyles({
  line: { height: 1, marginHorizontal: 24, backgroundColor: colors.control },
  hidden: { opacity: 0 },
  row: { height: 98, paddingVertical: 0 },
  current: { backgroundColor: "#FFFFFF0F" },
  actions: { ...inRow, gap: 24 },
  preview: { width: 100 },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "500" },
  place: { ...inRow, width: 130, height: 48, justifyContent: "center", gap: 8, borderRadius: 24 },
  inUse: { backgroundColor: "#1AC49F1F" },
  dot: { square: 8, borderRadius: 4, backgroundColor: colors.go },
  select: { borderWidth: 1, borderColor: colors.pressed, backgroundColor: colors.raised },
  off: { borderColor: colors.control, backgroundColor: "transparent" },
});

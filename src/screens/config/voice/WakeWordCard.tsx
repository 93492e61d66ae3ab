import ChevronRight from "lucide-react-native/icons/chevron-right";
import { useState } from "react";
import { Text } from "react-native";

import pemko from "@/assets/config/wake-pemko.webp";
import zefra from "@/assets/config/wake-zefra.webp";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { PanelCard } from "../parts/PanelCard";
import { SettingRow } from "../parts/SettingRow";
import { WakeWordEditDialog } from "./WakeWordEditDialog";

type WakeWordCardProps = { wakeWord: string; onChange: (word: string, onDone: () => void) => void };

export function WakeWordCard({ wakeWord, onChange }: WakeWordCardProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isEditing, setIsEditing] = useState(false);
  const close = () => setIsEditing(false);
  return (
    <PanelCard picture={{ zefra, pemko }}>
      <SettingRow
        title={t("config.voice.wakeWord")}
        value={!!wakeWord && <Text style={styles.word}>{wakeWord}</Text>}
        description={t("config.voice.wakeWordHint")}
      >
        <Touchable
          style={styles.arrow}
          aria-label={t("config.voice.wakeWord")}
          hitSlop={10}
          onPress={() => setIsEditing(true)}
        >
          <Icon of={ChevronRight} size={28} color={colors.body} />
        </Touchable>
      </SettingRow>
      {isEditing && (
        <WakeWordEditDialog
          key={wakeWord}
          value={wakeWord}
          onCancel={close}
          onConfirm={(word) => onChange(word, close)}
        />
      )}
    </PanelCard>
  );
}

const useStyles = designStyles({
  word: { fontSize: 26, lineHeight: 36, fontWeight: "600", color: colors.go },
  arrow: { marginRight: -8 },
});

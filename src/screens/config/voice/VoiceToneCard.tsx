import { useState } from "react";

import { designStyles } from "@/core/design/designStyles";
import { resolveProductLineFromAccid } from "@/core/robotTypes";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { FoldButton } from "../parts/FoldButton";
import { PanelCard } from "../parts/PanelCard";
import { SettingRow } from "../parts/SettingRow";
import { useVoices } from "./useVoices";
import { VoiceToneRow } from "./VoiceToneRow";
import { foldedList, voiceTones } from "./voiceTones";

/** The voices that the robot can speak with. */
export function VoiceToneCard() {
  const styles = useStyles();
  const { t } = useTranslation();
  const accid = useRobotStore(({ robot }) => robot.accid);
  const voices = useVoices(accid);
  const { current, playing, stop } = voices;
  const [isOpen, setIsOpen] = useState(true);
  const tones = voiceTones[resolveProductLineFromAccid(accid)];
  const short = foldedList(tones, current);
  const shown = isOpen ? tones : short;

  function fold() {
    if (isOpen && playing && !short.some(({ voice }) => voice === playing)) stop();
    setIsOpen(!isOpen);
  }
  return (
    <PanelCard>
      <SettingRow
        style={styles.head}
        title={t("config.voice.voiceTone.title")}
        description={t("config.voice.voiceTone.description")}
      >
        <FoldButton label={t(isOpen ? "common.collapse" : "common.expand")} isOpen={isOpen} onPress={fold} />
      </SettingRow>
      {shown.map((tone, i) => (
        <VoiceToneRow key={tone.voice} tone={tone} above={shown[i - 1]} isDefault={tone === tones[0]} voices={voices} />
      ))}
    </PanelCard>
  );
}

const useStyles = designStyles({ head: { height: 98, paddingVertical: 0 } });

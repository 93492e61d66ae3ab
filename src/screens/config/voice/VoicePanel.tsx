import { designStyles } from "@/core/design/designStyles";
import { LoadingState } from "@/core/views/waiting/LoadingState";

import { DialogueCard } from "./DialogueCard";
import { useVoiceSettings } from "./useVoiceSettings";
import { VoiceToneCard } from "./VoiceToneCard";
import { WakeWordCard } from "./WakeWordCard";

/** The settings for talking to the robot, and for its voice. */
export function VoicePanel() {
  const styles = useStyles();
  const { isLoading, wakeWord, switches } = useVoiceSettings();
  if (isLoading) return <LoadingState style={styles.loading} />;
  return (
    <>
      <WakeWordCard wakeWord={wakeWord.wakeWord} onChange={wakeWord.change} />
      <DialogueCard {...switches} />
      <VoiceToneCard />
    </>
  );
}

const useStyles = designStyles({
  loading: { flex: 1, minHeight: 400 },
});

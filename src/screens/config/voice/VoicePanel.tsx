import { designStyles } from "@/core/design/designStyles";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useRobotStore } from "@/robot-link";

import { DialogueCard } from "./DialogueCard";
import { useVoice } from "./useVoice";
import { VoiceToneCard } from "./VoiceToneCard";
import { WakeWordCard } from "./WakeWordCard";

/** How the robot is spoken to, and with which voice it answers. */
export function VoicePanel() {
  // What is known of one robot is never shown, or written, for another.
  const accid = useRobotStore(({ robot }) => robot.accid);
  return <RobotVoice key={accid} accid={accid} />;
}

function RobotVoice({ accid }: { accid: string }) {
  const styles = useStyles();
  const { isLoading, wakeWord, switches } = useVoice();
  if (isLoading) return <LoadingState style={styles.loading} />;
  return (
    <>
      <WakeWordCard wakeWord={wakeWord.wakeWord} onChange={wakeWord.change} />
      <DialogueCard {...switches} />
      <VoiceToneCard accid={accid} />
    </>
  );
}

const useStyles = designStyles({
  loading: { flex: 1, minHeight: 400 },
});

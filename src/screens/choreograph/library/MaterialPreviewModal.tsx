import Music from "lucide-react-native/icons/music";
import { StyleSheet, Text, View } from "react-native";

import { WorkPreviewDialog } from "@/content/preview/WorkPreviewDialog";
import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";

import type { Material } from "../drag/useMaterialDrag";
import { truncateMiddle } from "../music/truncateMiddle";

type MaterialPreviewModalProps = {
  material?: Material;
  /** Called if the material cannot be played: its address may have expired. */
  onRefused: () => void;
  onClose: () => void;
};

/** Plays a piece of material before the user adds it. */
export const MaterialPreviewModal = ({ material, ...on }: MaterialPreviewModalProps) => (
  <WorkPreviewDialog work={material?.work} staysAtEnd {...on}>
    {material?.kind === "music" && <SongFace name={material.work.name} />}
  </WorkPreviewDialog>
);

/** Shows the name of a song, which has no video. */
function SongFace({ name }: { name: string }) {
  const styles = useStyles();
  return (
    <View style={styles.face}>
      <View style={styles.note}>
        <Icon of={Music} size={40} />
      </View>
      <Text style={styles.name} numberOfLines={1}>
        {truncateMiddle(name)}
      </Text>
    </View>
  );
}

const useStyles = designStyles({
  face: { ...centered, ...StyleSheet.absoluteFill, gap: 26, paddingBottom: 40 },
  note: { ...centered, square: 80, borderRadius: 40, backgroundColor: colors.control },
  name: { maxWidth: 430, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
});

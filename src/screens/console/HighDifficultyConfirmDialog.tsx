import Check from "lucide-react-native/icons/check";
import { useState } from "react";
import { Text, View } from "react-native";
import Svg, { Circle, Path } from "react-native-svg";

import type { WorkItem } from "@/content/works/WorkItem";
import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

type HighDifficultyConfirmDialogProps = {
  /** A work during which the robot may fall. Without a work, the dialog is closed. */
  work?: WorkItem;
  onClose: () => void;
  onConfirm: (work: WorkItem) => void;
};

/** Makes sure that the user has read about the risks before a difficult work runs. */
export function HighDifficultyConfirmDialog({ work, onClose, onConfirm }: HighDifficultyConfirmDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isAccepted, setIsAccepted] = useState(false);
  // The checkbox is empty each time the dialog opens.
  if (!work && isAccepted) setIsAccepted(false);
  const confirm = () => {
    onClose();
    if (work) onConfirm(work);
  };
  return (
    <ConfirmDialog
      isOpen={!!work}
      title={t("console.dance.highDifficultyTitle")}
      titleIcon={<WarningCircleIcon />}
      width={560}
      height={342}
      confirmText={t("common.confirm")}
      confirmMoves
      confirmDisabled={!isAccepted}
      onCancel={onClose}
      onConfirm={confirm}
    >
      {t("console.dance.highDifficultyContent", { distance: work?.safetyDistance ?? 3 })
        .split("\n")
        .map((sentence, i) => (
          <Text key={i} style={[styles.text, i > 0 && styles.next]}>
            {emphasise(sentence, styles.strong)}
          </Text>
        ))}
      <Touchable
        style={styles.acceptance}
        role="checkbox"
        aria-checked={isAccepted}
        hitSlop={8}
        onPress={() => setIsAccepted(!isAccepted)}
      >
        <View style={[styles.box, isAccepted && styles.checked]}>
          {isAccepted && <Icon of={Check} size={20} color={colors.background} />}
        </View>
        <Text style={styles.accept}>{t("console.dance.acknowledge")}</Text>
      </Touchable>
    </ConfirmDialog>
  );
}

/** Highlights the text in brackets. */
const emphasise = (sentence: string, strong: object) =>
  sentence.split(/([[【][^\]】]*[\]】])/).map((part, i) => (
    <Text key={i} style={i % 2 ? strong : undefined}>
      {part}
    </Text>
  ));

function WarningCircleIcon() {
  const { scaledWidth } = useDesignScale();
  return (
    <Svg width={scaledWidth(30)} height={scaledWidth(30)} viewBox="0 0 30 30">
      <Circle cx={15} cy={15} r={13} fill={colors.stop} />
      <Path d="M15 8.4v8" stroke={colors.text} strokeWidth={2.8} strokeLinecap="round" />
      <Circle cx={15} cy={21.2} r={1.7} fill={colors.text} />
    </Svg>
  );
}

const useStyles = designStyles({
  text: { fontSize: 18, lineHeight: 26, textAlign: "center", color: colors.body },
  strong: { fontWeight: "600", color: colors.text },
  next: { marginTop: 8 },
  acceptance: {
    ...inRow,
    alignSelf: "stretch",
    gap: 12,
    marginTop: 20,
    marginHorizontal: 8,
    padding: 12,
    paddingRight: 16,
    borderRadius: 12,
    backgroundColor: `${colors.field}66`,
  },
  box: { ...centered, square: 30, borderWidth: 2, borderRadius: 8, borderColor: colors.muted },
  checked: { borderColor: colors.text, backgroundColor: colors.text },
  accept: { flex: 1, fontSize: 16, lineHeight: 24, color: colors.text },
});

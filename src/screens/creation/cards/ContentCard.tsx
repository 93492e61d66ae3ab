import { LinearGradient } from "expo-linear-gradient";
import { StyleSheet, Text, View } from "react-native";

import { formatDateTime } from "@/core/dates";
import { colors, gradients } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { Menu } from "@/core/overlays/Menu";
import { useTimeZoneStore } from "@/core/timeZone";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import type { LibraryRow } from "../lists/rows";
import type { RowAction } from "../useCardActions";
import { CardCover } from "./CardCover";

type ContentCardProps = {
  row: LibraryRow;
  /** The place in the list, starting at 1. The default title of a taught motion contains this number. */
  place: number;
  onAct: (action: RowAction) => void;
};

/** The card of a work or a smart task. */
export function ContentCard({ row, place, onAct }: ContentCardProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const timeZone = useTimeZoneStore((state) => state.timeZone);
  const { kind, name, isOn = false } = row;
  const isTask = kind === "task";
  const title = row.title || t(isTask ? "common.unnamedTask" : "creation.teachItem", { index: place });
  const options = [
    { value: "view", label: t("common.view") },
    { value: "switch", label: t(isOn ? "creation.closeTask" : "creation.openTask") },
    { value: "ask", label: t("creation.askSetting") },
    { value: "delete", label: t("common.delete") },
  ] as const;
  const content = (
    <>
      <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.panel} />
      <CardCover row={row} onPreview={() => onAct("preview")} />
      <View style={[styles.line, styles.titleLine]}>
        <Text style={styles.title} numberOfLines={1}>
          {title}
        </Text>
        {!!name && (
          <Menu
            label={`${t("common.actions")} ${title}`}
            options={isTask ? [...options] : options.slice(-1)}
            onPick={onAct}
          />
        )}
      </View>
      <View style={[styles.line, styles.dateLine, !row.video && styles.lowDateLine]}>
        <Text style={styles.date}>{formatDateTime(row.modified, { timeZone })}</Text>
        {!!name && (
          <Touchable
            style={[styles.run, isOn && styles.dimmed]}
            // Not `disabled`: a press would then open the card.
            aria-disabled={isOn}
            activeOpacity={isOn ? 0.4 : 0.8}
            onPress={() => isOn || onAct("run")}
          >
            <Text style={styles.runLabel}>{t(`creation.${isTask ? "goOpen" : "goRun"}`)}</Text>
          </Touchable>
        )}
      </View>
    </>
  );
  const canEdit = !!name && (isTask || kind === "choreography");
  if (!canEdit) return <View style={styles.card}>{content}</View>;
  return (
    // A link, since a button must not contain other buttons.
    <Touchable style={styles.card} role="link" aria-label={title} onPress={() => onAct("edit")}>
      {content}
    </Touchable>
  );
}

const useStyles = designStyles({
  card: { width: 400, borderRadius: 12, overflow: "hidden" },
  line: { ...inRow, justifyContent: "space-between", gap: 12, paddingHorizontal: 16 },
  titleLine: { height: 32, marginTop: 16 },
  title: { flex: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  dateLine: { height: 40, marginTop: 16, marginBottom: 16 },
  lowDateLine: { marginTop: 24 },
  date: { fontSize: 16, lineHeight: 24, color: colors.muted },
  run: { ...centered, width: 88, height: 40, borderRadius: 20, backgroundColor: colors.control },
  dimmed: { opacity: 0.4 },
  runLabel: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.text },
});

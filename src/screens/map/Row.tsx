import Eye from "lucide-react-native/icons/eye";
import PencilLine from "lucide-react-native/icons/pencil-line";
import Trash2 from "lucide-react-native/icons/trash-2";
import type { ReactNode } from "react";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { Panel } from "./Panel";

type RowProps = {
  /** From 1. */
  number: number;
  name: string;
  onEdit: () => void;
  onView: () => void;
  onDelete: () => void;
  /** Between the name and the buttons. */
  children?: ReactNode;
};

/** A guide point or a route, and what can be done with it. */
export function Row({ number, name, onEdit, onView, onDelete, children }: RowProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Panel style={styles.row}>
      <Text style={styles.number}>{number}</Text>
      <Text style={styles.name} numberOfLines={1}>
        {name}
      </Text>
      {children}
      <RowButton icon={PencilLine} label={t("creation.edit")} onPress={onEdit} />
      <RowButton icon={Eye} label={t("common.view")} onPress={onView} />
      <RowButton icon={Trash2} label={t("common.delete")} onPress={onDelete} />
    </Panel>
  );
}

function RowButton({ icon, label, onPress }: { icon: Drawing; label: string; onPress: () => void }) {
  const styles = useStyles();
  return (
    <Touchable style={styles.button} aria-label={label} hitSlop={12} onPress={onPress}>
      <Icon of={icon} size={30} color={colors.body} />
    </Touchable>
  );
}

const useStyles = designStyles({
  row: { height: 100, flexDirection: "row", alignItems: "center", gap: 30, paddingHorizontal: 28 },
  number: { minWidth: 28, fontSize: 20, lineHeight: 28, fontVariant: ["tabular-nums"], color: colors.muted },
  name: { flex: 1, fontSize: 22, lineHeight: 30, fontWeight: "600", color: colors.text },
  button: { square: 30 },
});

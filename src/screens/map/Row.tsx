import Eye from "lucide-react-native/icons/eye";
import PencilLine from "lucide-react-native/icons/pencil-line";
import Trash2 from "lucide-react-native/icons/trash-2";
import type { ReactNode } from "react";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { NumberDisc } from "./NumberDisc";
import { Panel } from "./Panel";

const looks = {
  edit: { icon: PencilLine, label: "common.edit" },
  view: { icon: Eye, label: "common.view" },
  remove: { icon: Trash2, label: "common.delete" },
} as const;

type RowProps = {
  /** From 1. */
  number: number;
  /** The map marks it with its number. */
  isOnMap?: boolean;
  name: string;
  /** They stand in this order. */
  actions: Partial<Record<keyof typeof looks, () => void>>;
  /** Between the name and the buttons. */
  children?: ReactNode;
};

/** A guide point or a route, and what can be done with it. */
export function Row({ number, isOnMap, name, actions, children }: RowProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Panel style={styles.row}>
      <NumberDisc number={number} isOnMap={isOnMap} />
      <Text style={styles.name} numberOfLines={1}>
        {name}
      </Text>
      {children}
      {Object.entries(actions).map(([action, onPress]) => {
        const { icon, label } = looks[action as keyof typeof looks];
        return (
          <Touchable key={action} style={styles.button} aria-label={t(label)} hitSlop={12} onPress={onPress}>
            <Icon of={icon} size={30} color={colors.body} />
          </Touchable>
        );
      })}
    </Panel>
  );
}

const useStyles = designStyles({
  row: { height: 100, flexDirection: "row", alignItems: "center", gap: 30, paddingLeft: 24, paddingRight: 28 },
  name: { flex: 1, fontSize: 22, lineHeight: 30, fontWeight: "600", color: colors.text },
  button: { square: 30 },
});

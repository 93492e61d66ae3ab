import ChevronRight from "lucide-react-native/icons/chevron-right";
import type { ReactNode } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Panel } from "@/core/views/Panel";
import { Touchable } from "@/core/views/Touchable";

type ProfileRowProps = {
  icon?: Drawing;
  label: string;
  /** The current value. */
  detail?: string;
  /** Shown at the right end. */
  children?: ReactNode;
  /** Makes the whole row a button. */
  onPress?: () => void;
};

export function ProfileRow({ icon, label, detail, children, onPress }: ProfileRowProps) {
  const styles = useStyles();
  const Row = onPress ? Touchable : View;
  return (
    <Row onPress={onPress}>
      <Panel style={styles.row}>
        {icon && <Icon of={icon} size={30} />}
        <Text style={styles.label}>{label}</Text>
        {!!detail && <Text style={styles.detail}>{detail}</Text>}
        {children}
        {onPress && <Icon of={ChevronRight} size={24} color={colors.muted} />}
      </Panel>
    </Row>
  );
}

const useStyles = designStyles({
  row: { ...inRow, height: 80, gap: 16, paddingHorizontal: 24 },
  label: { flex: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  detail: { fontSize: 20, lineHeight: 28, color: colors.muted },
});

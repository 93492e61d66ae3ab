import Plus from "lucide-react-native/icons/plus";
import type { ComponentProps } from "react";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { dashed, designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

type PlusButtonProps = Omit<ComponentProps<typeof Touchable>, "children"> & { title?: string };

/** Adds an entry to the list below it. */
export function PlusButton({ title, style, ...touchable }: PlusButtonProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Touchable {...touchable} style={[styles.button, touchable.disabled && styles.disabled, style]}>
      <Icon of={Plus} size={32} color={colors.stop} />
      <Text style={styles.title}>{title ?? t("map.mapList.createMap")}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  button: { ...inRow, ...dashed, height: 62, justifyContent: "center", gap: 12, borderColor: colors.pressed },
  disabled: { opacity: 0.5 },
  title: { fontSize: 22, lineHeight: 30, fontWeight: "500", color: colors.stop },
});

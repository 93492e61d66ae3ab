import type { ReactNode } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

import { DialogCard } from "./DialogCard";
import { DialogFooter } from "./DialogFooter";

type SimpleAlertProps = {
  isOpen?: boolean;
  title?: string;
  showTitle?: boolean;
  content?: string;
  /** Shown instead of `content`. */
  children?: ReactNode;
  /** Without it there is no button. */
  buttonText?: string;
  buttonColor?: string;
  onPress?: () => void;
  /** Asked for by the back button and by a press beside the card. */
  onClose?: () => void;
  closeOnOverlayClick?: boolean;
};

/** A notice with at most one button. */
export function SimpleAlert({
  isOpen = false,
  title,
  showTitle = true,
  content,
  children,
  buttonText,
  buttonColor = colors.text,
  onPress,
  onClose,
  closeOnOverlayClick = true,
}: SimpleAlertProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const card = { isOpen, onClose, closesBeside: closeOnOverlayClick, minHeight: buttonText ? 282 : 200 };
  return (
    <DialogCard {...card} title={showTitle ? (title ?? t("common.alert")) : undefined}>
      <View style={[styles.body, !buttonText && styles.lastBody]}>
        {children ?? <Text style={styles.content}>{content}</Text>}
      </View>
      {!!buttonText && <DialogFooter buttons={[{ label: buttonText, color: buttonColor, isMain: true, onPress }]} />}
    </DialogCard>
  );
}

const useStyles = designStyles({
  body: { flexGrow: 1, flexShrink: 1, alignItems: "center", justifyContent: "center", padding: 24 },
  lastBody: { paddingBottom: 48 },
  content: { fontSize: 20, lineHeight: 28, textAlign: "center", color: colors.body },
});

import { LinearGradient } from "expo-linear-gradient";
import X from "lucide-react-native/icons/x";
import type { ReactNode } from "react";
import { KeyboardAvoidingView, StyleSheet, Text, View, type ViewStyle } from "react-native";
import Animated, { type CSSAnimationProperties, type CSSTransitionProperties } from "react-native-reanimated";

import { colors, gradients } from "@/core/design/colors";
import { bordered, designStyles, inRow } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { Overlay } from "./Overlay";

type DialogCardProps = {
  isOpen: boolean;
  title?: string;
  titleIcon?: ReactNode;
  /** Shows a close button in the corner, which calls `onClose`. */
  hasCross?: boolean;
  /** In design pixels. The card grows with its content. */
  width?: number;
  minHeight?: number;
  level?: number;
  onClose?: () => void;
  closesBeside?: boolean;
  children: ReactNode;
};

const rise: CSSAnimationProperties = {
  animationName: { from: { opacity: 0, transform: [{ translateY: 8 }] } },
  animationDuration: 100,
  animationTimingFunction: "ease-out",
};

/** Animates the size of a card whose content changes. */
const resize: CSSTransitionProperties<ViewStyle> = {
  transitionProperty: ["width", "minHeight"],
  transitionDuration: 200,
};

/** The card that all dialogs are made of: a title, and below it the dialog's own content. */
export function DialogCard({
  title,
  titleIcon,
  hasCross = false,
  width = 396,
  minHeight,
  children,
  ...overlay
}: DialogCardProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { scaledWidth, scaledHeight } = useDesignScale();
  const size = { width: scaledWidth(width), minHeight: minHeight && scaledHeight(minHeight) };
  return (
    <Overlay {...overlay} role="alertdialog" label={title}>
      <KeyboardAvoidingView style={styles.centre} behavior="padding" pointerEvents="box-none">
        <Animated.View style={[styles.card, size, rise, resize]}>
          <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.dialog} />
          {title !== undefined && (
            <View style={[styles.header, hasCross && styles.narrowHeader]}>
              {titleIcon}
              <Text style={styles.title}>{title}</Text>
            </View>
          )}
          {children}
          {hasCross && (
            <Touchable style={styles.cross} aria-label={t("common.close")} hitSlop={9} onPress={overlay.onClose}>
              <Icon of={X} size={30} />
            </Touchable>
          )}
        </Animated.View>
      </KeyboardAvoidingView>
    </Overlay>
  );
}

const useStyles = designStyles({
  centre: { flex: 1, alignItems: "center", padding: 24 },
  card: {
    ...bordered,
    // Centres the card. If it is too high for the space above the keyboard, its title stays visible.
    marginVertical: "auto",
    maxWidth: "100%",
    maxHeight: "100%",
    borderRadius: 16,
    overflow: "hidden",
  },
  header: { ...inRow, justifyContent: "center", gap: 8, marginTop: 24, paddingHorizontal: 24 },
  // Leaves room for the close button.
  narrowHeader: { paddingHorizontal: 56 },
  title: {
    flexShrink: 1,
    minHeight: 32,
    fontSize: 22,
    lineHeight: 32,
    fontWeight: "600",
    textAlign: "center",
    color: colors.text,
  },
  cross: { position: "absolute", right: 20, top: 25, square: 30 },
});

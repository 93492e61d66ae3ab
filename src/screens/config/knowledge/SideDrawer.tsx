import { LinearGradient } from "expo-linear-gradient";
import X from "lucide-react-native/icons/x";
import { type ReactNode, useDeferredValue } from "react";
import { StyleSheet, Text, View } from "react-native";
import Animated, { type CSSAnimationProperties } from "react-native-reanimated";

import { colors, gradients } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { Overlay } from "@/core/overlays/Overlay";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";
import { useMoving } from "@/robot-link/linkEnd";

type SideDrawerProps = {
  isOpen: boolean;
  icon?: Drawing;
  title: string;
  /** A button next to "Cancel". */
  action?: ReactNode;
  onClose: () => void;
  children: ReactNode;
};

/** The drawer fades in quickly. On a slow tablet, sliding in from the edge would delay a stop. */
const fadeIn: CSSAnimationProperties = { animationName: { from: { opacity: 0 } }, animationDuration: 100 };

/** A panel as high as the screen, at its right edge. */
export function SideDrawer({ isOpen, icon, title, action, onClose, children }: SideDrawerProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isMoving = useMoving(({ isMoving }) => isMoving);
  return (
    <Overlay isOpen={isOpen} label={title} onClose={onClose}>
      <Animated.View style={[styles.drawer, fadeIn]}>
        <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.panel} />
        <View style={[styles.header, isMoving && styles.besideStop]}>
          {icon && <Icon of={icon} size={26} color={colors.muted} />}
          <Text style={styles.title} numberOfLines={1}>
            {title}
          </Text>
          <Touchable aria-label={t("common.close")} hitSlop={12} onPress={onClose}>
            <Icon of={X} size={24} />
          </Touchable>
        </View>
        <View style={styles.body}>
          <Deferred>{children}</Deferred>
        </View>
        <View style={styles.footer}>
          <QuietButton style={styles.cancel} label={t("common.cancel")} onPress={onClose} />
          {action}
        </View>
      </Animated.View>
    </Overlay>
  );
}

/** Renders the content after the drawer: rendering both at once would delay a stop on a slow tablet. */
const Deferred = ({ children }: Pick<SideDrawerProps, "children">) => useDeferredValue(children, null);

const useStyles = designStyles({
  drawer: {
    position: "absolute",
    right: 0,
    top: 0,
    bottom: 0,
    width: 750,
    borderTopLeftRadius: 20,
    borderBottomLeftRadius: 20,
    borderLeftWidth: 1,
    borderColor: colors.edge,
    overflow: "hidden",
  },
  header: { ...inRow, height: 84, gap: 12, paddingHorizontal: 32, borderBottomWidth: 1, borderColor: colors.control },
  // While the robot moves, the stop slider covers this corner.
  besideStop: { paddingRight: 288 },
  title: { flex: 1, marginRight: 24, fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.text },
  body: { flex: 1 },
  footer: {
    ...inRow,
    height: 100,
    justifyContent: "flex-end",
    gap: 16,
    paddingHorizontal: 32,
    borderTopWidth: 1,
    borderColor: colors.control,
  },
  cancel: { width: 180 },
});

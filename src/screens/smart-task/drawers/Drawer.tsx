import ArrowRightLeft from "lucide-react-native/icons/arrow-right-left";
import Trash2 from "lucide-react-native/icons/trash-2";
import X from "lucide-react-native/icons/x";
import type { ReactNode } from "react";
import { StyleSheet, Text, View } from "react-native";
import Animated, { type CSSAnimationProperties } from "react-native-reanimated";

import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { Backdrop } from "@/core/overlays/Backdrop";
import { PressGuard } from "@/core/overlays/PressGuard";
import { type Drawing, Icon } from "@/core/views/Icon";
import { LitImage, type LitPicture } from "@/core/views/LitImage";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { Sheen } from "../canvas/Sheen";

export type DrawerProps = {
  icon?: Drawing;
  title: string;
  /** Shown instead of icon and title. */
  tabs?: ReactNode;
  /** A picture at the bottom, behind the content. */
  picture?: LitPicture & { height: number };
  onClose: () => void;
  onDelete?: () => void;
  onSwitch?: () => void;
  /** Without it, there is no save button: a choice takes effect at once. */
  onSave?: () => void;
  children: ReactNode;
};

/** The drawer slides in from the right over the canvas. The screen's header can still be used. */
export function Drawer(props: DrawerProps) {
  const { icon, title, tabs, picture, onClose, onDelete, onSwitch, onSave, children } = props;
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.overlay} role="dialog" aria-label={title}>
      <PressGuard>
        <Animated.View style={[StyleSheet.absoluteFill, styles.dim, fadeIn]} />
        <Backdrop isDimmed={false} onPress={onClose} />
        <Animated.View style={[styles.panel, slideIn]}>
          <View style={[styles.header, !!onSave && styles.high]}>
            {tabs ?? (
              <View style={styles.name}>
                {icon && <Icon of={icon} size={24} />}
                <Text style={styles.title}>{title}</Text>
              </View>
            )}
            <View style={styles.buttons}>
              {onDelete && <HeaderButton icon={Trash2} size={26} label={t("common.delete")} onPress={onDelete} />}
              {onSwitch && (
                <HeaderButton icon={ArrowRightLeft} size={24} box={20} label={t("common.switch")} onPress={onSwitch} />
              )}
              <HeaderButton icon={X} size={30} label={t("common.close")} onPress={onClose} />
            </View>
          </View>
          <View style={styles.divider} />
          {picture && (
            <LitImage
              style={[styles.picture, { aspectRatio: 462 / picture.height }, !!onSave && styles.aboveSave]}
              of={picture}
            />
          )}
          <View style={styles.body}>{children}</View>
          {onSave && (
            <Touchable style={styles.save} onPress={onSave}>
              <Sheen />
              <Text style={styles.title}>{t("common.save")}</Text>
            </Touchable>
          )}
        </Animated.View>
      </PressGuard>
    </View>
  );
}

type HeaderButtonProps = { icon: Drawing; size: number; box?: 20 | 32; label: string; onPress: () => void };

function HeaderButton({ icon, size, box = 32, label, onPress }: HeaderButtonProps) {
  const styles = useStyles();
  return (
    <Touchable style={box === 32 ? styles.button : styles.narrow} aria-label={label} hitSlop={12} onPress={onPress}>
      <Icon of={icon} size={size} />
    </Touchable>
  );
}

const fadeIn = { animationName: { from: { opacity: 0 } }, animationDuration: 200 };
const slideIn: CSSAnimationProperties = {
  animationName: { from: { transform: [{ translateX: "100%" }] } },
  animationDuration: 280,
};

const useStyles = designStyles({
  overlay: { ...StyleSheet.absoluteFill, zIndex: 100 },
  dim: { backgroundColor: "#00000066" },
  panel: {
    position: "absolute",
    top: 0,
    right: 0,
    bottom: 0,
    width: 494,
    borderTopLeftRadius: 12,
    borderBottomLeftRadius: 12,
    borderLeftWidth: 1,
    borderColor: colors.control,
    backgroundColor: colors.surface,
  },
  header: { ...inRow, justifyContent: "space-between", paddingHorizontal: 16, paddingVertical: 16 },
  high: { paddingVertical: 20 },
  name: { ...inRow, gap: 8 },
  title: { fontSize: 22, lineHeight: 30, fontWeight: "500", color: colors.text },
  buttons: { ...inRow, gap: 32 },
  button: { ...centered, square: 32 },
  narrow: { ...centered, square: 20 },
  divider: { height: 1, backgroundColor: colors.control },
  picture: { position: "absolute", left: 16, bottom: 0, width: 462 },
  aboveSave: { bottom: 88 },
  body: { flex: 1, gap: 16, paddingHorizontal: 16, paddingTop: 16, pointerEvents: "box-none" },
  save: {
    ...centered,
    height: 60,
    marginHorizontal: 16,
    marginBottom: 16,
    borderRadius: 12,
    backgroundColor: colors.control,
  },
});

import { useIsFocused } from "expo-router";
import { type ReactNode, use } from "react";
import { View } from "react-native";
import { SafeAreaInsetsContext } from "react-native-safe-area-context";

import { at, designStyles } from "@/core/design/designStyles";
import { InFrontContext } from "@/core/overlays/covered";
import { PressGuard } from "@/core/overlays/PressGuard";

import { BackButton } from "./controls/BackButton";
import { LitImage, type LitPicture } from "./LitImage";

type ScreenProps = {
  /** A picture that covers the whole canvas. */
  backdrop?: LitPicture;
  /** Shows a back button with this text at the top left. */
  title?: string;
  /** Called by the back button, instead of going back one screen. */
  onBack?: () => void;
  /** Hides everything but the backdrop, for the time when the remote covers the screen. */
  showsBackdropOnly?: boolean;
  /** Keeps the content clear of the system bars. The background still fills the screen. */
  isInset?: boolean;
  children?: ReactNode;
};

/** The base of every screen, on top of `ScreenBackground`. */
export function Screen({ backdrop, title, onBack, showsBackdropOnly = false, isInset = false, children }: ScreenProps) {
  const styles = useStyles();
  const isInFront = useIsFocused();
  const { bottom, left, right } = use(SafeAreaInsetsContext) ?? {};
  const inset = isInset && { marginBottom: bottom, marginLeft: left, marginRight: right };
  return (
    <InFrontContext value={isInFront}>
      <PressGuard isInFront={isInFront}>
        <View style={styles.screen}>
          {backdrop && <LitImage style={styles.backdrop} of={backdrop} />}
          <View style={[styles.content, inset, showsBackdropOnly && styles.hidden]}>
            {children}
            {title !== undefined && (
              <View style={styles.back}>
                <BackButton text={title} onPress={onBack} />
              </View>
            )}
          </View>
        </View>
      </PressGuard>
    </InFrontContext>
  );
}

const useStyles = designStyles({
  screen: { flex: 1, overflow: "hidden" },
  backdrop: at(0, 0, 1280, 800),
  content: { flex: 1 },
  hidden: { opacity: 0 },
  back: { position: "absolute", left: 24, top: 32 },
});

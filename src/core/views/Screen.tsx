import { useIsFocused } from "expo-router";
import { type ReactNode, use } from "react";
import { View } from "react-native";
import { SafeAreaInsetsContext } from "react-native-safe-area-context";

import { at, designStyles } from "@/core/design/designStyles";
import { Appearing } from "@/core/overlays/Appearing";
import { InFrontContext } from "@/core/overlays/covered";

import { BackButton } from "./controls/BackButton";
import { LitImage, type LitPicture } from "./LitImage";

type ScreenProps = {
  /** Covers the whole canvas. */
  backdrop?: LitPicture;
  /** Shows the way back at the top left, with this text. */
  title?: string;
  /** Instead of one step back. */
  onBack?: () => void;
  /** While the remote lies over the screen, nothing else of it shines through. */
  showsBackdropOnly?: boolean;
  /** Keeps all but the ground clear of the system's bars. */
  isInset?: boolean;
  children?: ReactNode;
};

/** What every screen is made of, on its `Ground`. */
export function Screen({ backdrop, title, onBack, showsBackdropOnly = false, isInset = false, children }: ScreenProps) {
  const styles = useStyles();
  const isInFront = useIsFocused();
  const { bottom, left, right } = use(SafeAreaInsetsContext) ?? {};
  const inset = isInset && { marginBottom: bottom, marginLeft: left, marginRight: right };
  return (
    <InFrontContext value={isInFront}>
      <Appearing isInFront={isInFront}>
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
      </Appearing>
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

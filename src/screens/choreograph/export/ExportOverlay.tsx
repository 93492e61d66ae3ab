import { LinearGradient } from "expo-linear-gradient";
import X from "lucide-react-native/icons/x";
import { useState } from "react";
import { Image, StyleSheet, Text, View } from "react-native";

import light from "@/assets/core/ring-backdrop-light.webp";
import { colors, gradients } from "@/core/design/colors";
import { at, centered, designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { Overlay } from "@/core/overlays/Overlay";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { ProgressRing } from "./ProgressRing";

type ExportOverlayProps = {
  /** In percent. Undefined if nothing is being exported. */
  progress?: number;
  /** Undefined if the export can no longer be stopped. */
  onStop?: () => void;
};

/** Covers the editor during an export. The cross and the back button ask whether to stop the export. */
export function ExportOverlay({ progress, onStop }: ExportOverlayProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isAsking, setIsAsking] = useState(false);
  const isOpen = progress !== undefined;
  if (!onStop && isAsking) setIsAsking(false);
  const askToStop = onStop && (() => setIsAsking(true));
  const title = t("choreograph.export.overlayTitle");
  return (
    <>
      <Overlay isOpen={isOpen} label={title} isFull closesBeside={false} onClose={askToStop}>
        <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.screen} locations={[0, 0.62, 1]} />
        <Image style={styles.light} source={light} />
        <View style={styles.centre}>
          <Text style={styles.title}>{title}</Text>
          <Text style={styles.hint}>{t("choreograph.export.overlayHint")}</Text>
          <ProgressRing progress={progress ?? 0} />
        </View>
        {askToStop && (
          <Touchable style={styles.cross} aria-label={t("common.close")} hitSlop={8} onPress={askToStop}>
            <Icon of={X} size={30} />
          </Touchable>
        )}
      </Overlay>
      <ConfirmDialog
        isOpen={isAsking}
        title={t("choreograph.export.stopConfirmTitle")}
        content={t("choreograph.export.stopConfirmContent")}
        cancelText={t("choreograph.export.stopConfirmCancel")}
        confirmText={t("choreograph.export.stopConfirmConfirm")}
        onCancel={() => setIsAsking(false)}
        onConfirm={() => {
          setIsAsking(false);
          onStop?.();
        }}
      />
    </>
  );
}

const useStyles = designStyles({
  light: at(0, 0, 1280, 800),
  centre: { ...centered, flex: 1, pointerEvents: "none" },
  title: { fontSize: 36, lineHeight: 44, fontWeight: "600", letterSpacing: -0.36, color: colors.text },
  hint: { marginTop: 12, fontSize: 20, lineHeight: 28, color: colors.body },
  cross: { ...centered, position: "absolute", left: 24, top: 24, square: 40 },
});

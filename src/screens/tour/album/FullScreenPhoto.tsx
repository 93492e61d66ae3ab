import { StyleSheet } from "react-native";

import { Overlay } from "@/core/overlays/Overlay";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { Photo } from "./Photo";

type FullScreenPhotoProps = { visible: boolean; photoUrl?: string; onClose: () => void };

/** One photo over the whole screen; a press anywhere closes it. */
export function FullScreenPhoto({ visible, photoUrl, onClose }: FullScreenPhotoProps) {
  const { t } = useTranslation();
  return (
    <Overlay isOpen={visible} onClose={onClose} isFull label={t("common.viewImageFullscreen")}>
      <Touchable style={styles.screen} aria-label={t("common.close")} activeOpacity={1} onPress={onClose}>
        {!!photoUrl && <Photo uri={photoUrl} resizeMode="contain" />}
      </Touchable>
    </Overlay>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: "#000000" } });

import ChevronLeft from "lucide-react-native/icons/chevron-left";
import { useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import { designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { Overlay } from "@/core/overlays/Overlay";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { ServerPicture } from "../ServerPicture";
import { PicturePages } from "./PicturePages";

type Pictures = { urls: string[]; initialIndex: number };

/** Shows pictures on the whole screen. The page has to render `viewer`. */
export function useImageViewer() {
  const [pictures, setPictures] = useState<Pictures>();
  return {
    open: (urls: string[], initialIndex: number) => setPictures({ urls, initialIndex }),
    viewer: pictures && <TutorialImageLightbox {...pictures} onClose={() => setPictures(undefined)} />,
  };
}

function TutorialImageLightbox({ onClose, ...pictures }: Pictures & { onClose: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  const { scaledHeight } = useDesignScale();
  const { top, bottom } = useSafeAreaInsets();
  return (
    <Overlay isOpen onClose={onClose} closesBeside={false} isFull label={t("common.viewImageFullscreen")}>
      <View style={styles.screen}>
        <PicturePages
          // If the width of the window changes, the viewer returns to the picture with which it was opened.
          key={width}
          {...pictures}
          width={width}
          counterStyle={{ bottom: bottom + scaledHeight(24) }}
          renderPicture={(url) => (
            <View style={styles.page}>
              <ServerPicture style={styles.picture} uri={url} role="img" resizeMode="contain" />
            </View>
          )}
        />
        <View style={[styles.close, { top: top + scaledHeight(4) }]}>
          <Touchable aria-label={t("course.closePreview")} hitSlop={8} onPress={onClose}>
            <Icon of={ChevronLeft} size={32} color="#FFFFFF" />
          </Touchable>
        </View>
      </View>
    </Overlay>
  );
}

const useStyles = designStyles({
  screen: { ...StyleSheet.absoluteFill, backgroundColor: "#000000" },
  page: { flex: 1, justifyContent: "center" },
  picture: { width: "100%", height: "90%" },
  close: { position: "absolute", left: 8 },
});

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

import { SentPicture } from "../SentPicture";
import { PicturePages } from "./PicturePages";

type TutorialImageLightboxProps = {
  /** It is open while there are any. */
  urls: string[];
  initialIndex: number;
  onClose: () => void;
};

/** Shows pictures on the whole screen. */
function TutorialImageLightbox({ urls, initialIndex, onClose }: TutorialImageLightboxProps) {
  const { t } = useTranslation();
  const label = t("course.viewImageFullscreen");
  return (
    <Overlay isOpen={urls.length > 0} onClose={onClose} closesBeside={false} isFull label={label}>
      <Pictures urls={urls} start={Math.min(Math.max(initialIndex, 0), urls.length - 1)} onClose={onClose} />
    </Overlay>
  );
}

function Pictures({ urls, start, onClose }: { urls: string[]; start: number; onClose: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  const { scaledHeight } = useDesignScale();
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={styles.screen}>
      <PicturePages
        // In another window it begins anew.
        key={width}
        urls={urls}
        width={width}
        start={start}
        counterStyle={{ bottom: bottom + scaledHeight(24) }}
        renderPicture={(url) => (
          <View style={styles.page}>
            <SentPicture style={styles.picture} uri={url} role="img" resizeMode="contain" />
          </View>
        )}
      />
      <View style={[styles.close, { top: top + scaledHeight(4) }]}>
        <Touchable aria-label={t("course.closePreview")} hitSlop={8} onPress={onClose}>
          <Icon of={ChevronLeft} size={32} color="#FFFFFF" />
        </Touchable>
      </View>
    </View>
  );
}

/** Opens pictures on the whole screen; `viewer` belongs into the page. */
export function useImageViewer() {
  const [request, setRequest] = useState<{ urls: string[]; index: number }>();
  return {
    open: (urls: string[], index: number) => setRequest({ urls, index }),
    viewer: (
      <TutorialImageLightbox
        urls={request?.urls ?? []}
        initialIndex={request?.index ?? 0}
        onClose={() => setRequest(undefined)}
      />
    ),
  };
}

const useStyles = designStyles({
  screen: { ...StyleSheet.absoluteFill, backgroundColor: "#000000" },
  page: { flex: 1, justifyContent: "center" },
  picture: { width: "100%", height: "90%" },
  close: { position: "absolute", left: 8 },
});

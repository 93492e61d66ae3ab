import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { FlatList, StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { LoadingModal } from "@/core/overlays/LoadingModal";
import { Overlay } from "@/core/overlays/Overlay";
import { Screen } from "@/core/views/Screen";
import { Touchable } from "@/core/views/Touchable";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { useRobotStore } from "@/robot-link";
import { useLocaleStore, useTranslation } from "@/texts";

import { photoAddressOf, getPhotoList } from "./getPhotoList";

/** The photos that the cloud keeps for the connected robot. */
export function PhotosScreen() {
  const styles = useStyles();
  const { t } = useTranslation();
  const accid = useRobotStore(({ robot }) => robot.accid);
  const locale = useLocaleStore((state) => state.locale);
  const [chosen, setChosen] = useState<string>();
  const { data, isPending, isError } = useQuery({
    queryKey: ["photos", accid, locale],
    queryFn: ({ signal }) => getPhotoList(accid, signal),
    // Each visit loads the photos again, since their addresses expire.
    gcTime: 0,
  });
  return (
    <Screen title={t("tour.photos.title")}>
      <View style={styles.background} />
      <LoadingModal visible={isPending} />
      {data && data.length > 0 && (
        <FlatList
          style={styles.area}
          columnWrapperStyle={styles.row}
          contentContainerStyle={styles.rows}
          showsVerticalScrollIndicator={false}
          numColumns={5}
          data={data.map(photoAddressOf).filter(Boolean)}
          keyExtractor={(_, i) => String(i)}
          renderItem={({ item: address }) => (
            <Touchable
              style={styles.tile}
              aria-label={t("common.viewImageFullscreen")}
              onPress={() => setChosen(address)}
            >
              <Photo uri={address} resizeMode="cover" />
            </Touchable>
          )}
        />
      )}
      {(isError || data?.length === 0) && (
        <EmptyState
          style={[styles.area, styles.nothing]}
          title={t(isError ? "tour.photos.loadingFailed" : "tour.photos.noPhotos")}
        />
      )}
      {chosen && <FullScreenPhoto photoUrl={chosen} onClose={() => setChosen(undefined)} />}
    </Screen>
  );
}

type PhotoProps = { uri: string; resizeMode: "cover" | "contain" };

const fade = { transitionProperty: "opacity", transitionDuration: 200 } as const;

/** Fills its parent, and fades in when it has loaded. */
function Photo({ uri, resizeMode }: PhotoProps) {
  const [isThere, setIsThere] = useState(false);
  return (
    <Animated.Image
      style={[StyleSheet.absoluteFill, fade, { opacity: isThere ? 1 : 0 }]}
      source={{ uri }}
      resizeMode={resizeMode}
      fadeDuration={0}
      onLoad={() => setIsThere(true)}
    />
  );
}

/** The photo closes when the user presses anywhere. */
function FullScreenPhoto({ photoUrl, onClose }: { photoUrl: string; onClose: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Overlay isOpen onClose={onClose} isFull label={t("common.viewImageFullscreen")}>
      <Touchable style={styles.large} aria-label={t("common.close")} activeOpacity={1} onPress={onClose}>
        <Photo uri={photoUrl} resizeMode="contain" />
      </Touchable>
    </Overlay>
  );
}

const useStyles = designStyles({
  background: { ...StyleSheet.absoluteFill, backgroundColor: "#000000" },
  area: { position: "absolute", left: 24, right: 0, top: 78, bottom: 0 },
  nothing: { right: 24, backgroundColor: "transparent" },
  row: { gap: 8 },
  rows: { gap: 8, paddingTop: 18, paddingBottom: 24 },
  large: { flex: 1, backgroundColor: "#000000" },
  tile: { width: 240, height: 135, borderRadius: 6, overflow: "hidden", backgroundColor: colors.well },
});

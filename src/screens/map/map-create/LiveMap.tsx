import { LinearGradient } from "expo-linear-gradient";
import { useState } from "react";
import { type ImageURISource, View } from "react-native";
import Animated from "react-native-reanimated";

import { designStyles } from "@/core/design/designStyles";
import { newestPicture } from "@/platform/newestPicture";
import { settings } from "@/platform/settings";
import { useRepeated } from "@/robot-link/useRepeated";

import { MapPaper } from "../area/MapPaper";
import { MappingPicture } from "../MappingPicture";

const TICK_MS = 1_000;
/** In milliseconds. The next picture is requested when the previous one has loaded, or after this time. */
const LOADING_MS = 5_000;

const fading = { transitionProperty: "opacity", transitionDuration: 100 } as const;

type Picture = { askedAt: number; source: ImageURISource; isLoaded: boolean };

/** The picture always comes from the real robot's address, even if the app is connected to a simulator. */
const requestPicture = (): Picture => ({
  askedAt: performance.now(),
  source: newestPicture(`http://${settings.robotAddress}:8090/maps/projected_map.png`),
  isLoaded: false,
});

/** The map that the robot is creating. A new picture replaces the previous one only when it has loaded. */
export function LiveMap({ isGrowing }: { isGrowing: boolean }) {
  const styles = useStyles();
  /** The pictures that have loaded, from bottom to top, and then the one that is loading. */
  const [pictures, setPictures] = useState(() => [requestPicture()]);
  const ask = () => {
    const latest = pictures.at(-1);
    if (latest && !latest.isLoaded && performance.now() - latest.askedAt < LOADING_MS) return;
    setPictures([...pictures.filter(({ isLoaded }) => isLoaded), requestPicture()]);
  };
  useRepeated(ask, TICK_MS, isGrowing);

  /** While the new picture fades in, the previous one stays below it. */
  const show = (picture: Picture) =>
    setPictures((all) => {
      const place = all.findIndex(({ askedAt }) => askedAt === picture.askedAt);
      return all.map((each, i) => (i === place ? { ...each, isLoaded: true } : each)).slice(Math.max(0, place - 1));
    });
  const forget = (picture: Picture) => setPictures((all) => all.filter(({ askedAt }) => askedAt !== picture.askedAt));
  return (
    <View style={styles.area}>
      <MapPaper background={["#070A10", "#03050A"]}>
        {pictures.map((picture) => (
          <Animated.Image
            key={picture.askedAt}
            style={[styles.picture, fading, { opacity: picture.isLoaded ? 1 : 0 }]}
            source={picture.source}
            resizeMode="contain"
            fadeDuration={0}
            onLoad={() => show(picture)}
            onError={() => forget(picture)}
          />
        ))}
      </MapPaper>
      <Animated.View style={[styles.picture, fading, { opacity: pictures.some(({ isLoaded }) => isLoaded) ? 0 : 1 }]}>
        <MappingPicture style={styles.picture} />
      </Animated.View>
      <LinearGradient style={[styles.fade, styles.upper]} colors={["#13161E", "#13161E00"]} />
      <LinearGradient style={[styles.fade, styles.lower]} colors={["#0D0F1500", "#0D0F15"]} />
    </View>
  );
}

const useStyles = designStyles({
  area: { position: "absolute", left: 0, top: 48, width: 1280, height: 500 },
  picture: { position: "absolute", left: 0, top: 0, width: "100%", height: "100%" },
  fade: { position: "absolute", left: 0, right: 0 },
  upper: { top: 0, height: 48 },
  lower: { bottom: 0, height: 24 },
});

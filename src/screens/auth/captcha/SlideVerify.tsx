import ArrowRight from "lucide-react-native/icons/arrow-right";
import CircleCheck from "lucide-react-native/icons/circle-check";
import CircleX from "lucide-react-native/icons/circle-x";
import RefreshCw from "lucide-react-native/icons/refresh-cw";
import TriangleAlert from "lucide-react-native/icons/triangle-alert";
import { ActivityIndicator, Image, Text, View } from "react-native";
import { Gesture, GestureDetector } from "react-native-gesture-handler";
import Animated, { useAnimatedStyle, useSharedValue } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";

import { colors } from "@/core/design/colors";
import { at, centered, designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { type Drawing, Icon } from "@/core/views/Icon";
import { useTranslation } from "@/texts";

import type { useSlideVerify } from "./useSlideVerify";

/** The sizes of the picture and of the bar below it, in pixels of the 1280 × 800 canvas. */
const [WIDTH, HEIGHT, BAR_HEIGHT] = [528, 264, 68];
/** The width of the picture in the server's coordinates. The strip with the piece is 47 wide. */
const SERVER_WIDTH = 310;
const STRIP_SHARE = 47 / SERVER_WIDTH;

const png = (base64: string) => ({ uri: `data:image/png;base64,${base64}` });

/** A picture with a hole, and a piece that the user slides into the hole. */
export function SlideVerify({ phase, challenge, duration, load, grab, answer }: ReturnType<typeof useSlideVerify>) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { scaledWidth, scaledHeight } = useDesignScale();
  const width = scaledWidth(WIDTH);
  const knob = scaledHeight(BAR_HEIGHT);
  const touchDown = useSharedValue(0);
  const offset = useSharedValue(0);

  const slide = Gesture.Pan()
    .enabled(phase === "ready")
    .minDistance(0)
    .onBegin(({ absoluteX }) => {
      touchDown.set(absoluteX);
      offset.set(0);
      scheduleOnRN(grab);
    })
    .onUpdate(({ absoluteX }) => offset.set(Math.min(Math.max(absoluteX - touchDown.get(), 0), width - knob)))
    .onFinalize(() => scheduleOnRN(answer, (offset.get() * SERVER_WIDTH) / width));
  const shifted = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  const trail = useAnimatedStyle(() => ({ width: offset.get() + knob }));

  const note = (icon: Drawing, color: string, text: string) => (
    <View style={[styles.note, challenge && styles.veil]} role="status">
      <Icon of={icon} size={40} color={color} />
      <Text style={styles.result}>{text}</Text>
    </View>
  );
  return (
    <View style={styles.room}>
      <View style={styles.picture}>
        {phase === "loading" && <ActivityIndicator size="large" color={colors.text} />}
        {phase === "failed" && note(TriangleAlert, colors.warm, t("auth.slideVerify.networkRequestFailed"))}
        {challenge && (
          <>
            <Image style={styles.original} source={png(challenge.payload.originalImageBase64)} />
            <Animated.Image style={[styles.strip, shifted]} source={png(challenge.payload.jigsawImageBase64)} />
          </>
        )}
        {phase !== "loading" && (
          <LinkButton style={styles.refresh} icon={RefreshCw} label={t("common.refresh")} onPress={load} />
        )}
        {phase === "passed" && note(CircleCheck, colors.go, t("auth.slideVerify.verifySuccess", { duration }))}
        {phase === "refused" && note(CircleX, colors.stop, t("auth.slideVerify.verifyRequestFailed"))}
      </View>
      <View style={styles.bar}>
        {challenge && (
          <>
            <Text style={styles.hint}>{phase !== "passed" && t("auth.slideVerify.explain")}</Text>
            <Animated.View style={[styles.trail, trail]} />
            <GestureDetector gesture={slide}>
              <Animated.View
                style={[styles.knob, { width: knob }, shifted]}
                role="slider"
                aria-label={t("auth.slideVerify.explain")}
              >
                <Icon of={ArrowRight} size={28} color={colors.background} />
              </Animated.View>
            </GestureDetector>
          </>
        )}
      </View>
    </View>
  );
}

const useStyles = designStyles({
  // With the border of the card, the margin is 16 pixels.
  room: { gap: 30, padding: 15 },
  picture: {
    ...centered,
    width: WIDTH,
    height: HEIGHT,
    borderRadius: 12,
    overflow: "hidden",
    backgroundColor: colors.raised,
  },
  original: at(0, 0, WIDTH, HEIGHT),
  strip: at(0, 0, WIDTH * STRIP_SHARE, HEIGHT),
  note: { ...centered, gap: 12 },
  veil: { ...at(0, 0, WIDTH, HEIGHT), backgroundColor: colors.backdrop },
  result: { fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.text },
  refresh: { position: "absolute", top: 20, right: 24 },
  bar: { height: BAR_HEIGHT, justifyContent: "center", borderRadius: 12, backgroundColor: colors.well },
  hint: { fontSize: 18, lineHeight: 26, textAlign: "center", color: colors.body },
  trail: { position: "absolute", left: 0, top: 0, bottom: 0, borderRadius: 12, backgroundColor: colors.pressed },
  knob: {
    ...centered,
    position: "absolute",
    left: 0,
    top: 0,
    bottom: 0,
    borderRadius: 12,
    backgroundColor: colors.text,
  },
});

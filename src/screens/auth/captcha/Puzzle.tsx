import ArrowRight from "lucide-react-native/icons/arrow-right";
import CircleCheck from "lucide-react-native/icons/circle-check";
import CircleX from "lucide-react-native/icons/circle-x";
import { Image, Text, View } from "react-native";
import { Gesture, GestureDetector } from "react-native-gesture-handler";
import Animated, { useAnimatedStyle, useSharedValue } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { Icon } from "@/core/views/Icon";
import { useTranslation } from "@/texts";

import { RefreshButton } from "./RefreshButton";
import { BAR_HEIGHT, SlideBar } from "./SlideBar";

/** In design pixels. */
const PICTURE = { width: 528, height: 264 };
/** The server counts in a picture this wide, in which the piece's strip is 47 wide. */
const SERVER_WIDTH = 310;
const STRIP_SHARE = 47 / SERVER_WIDTH;

type PuzzleProps = {
  /** PNG pictures in Base64. */
  pictures: { originalImageBase64: string; jigsawImageBase64: string };
  isLocked: boolean;
  isSolved: boolean;
  result?: string;
  onRefresh: () => void;
  onGrab: () => void;
  /** The piece was let go at `x`, in the server's picture. */
  onDrop: (x: number) => void;
};

const png = (base64: string) => ({ uri: `data:image/png;base64,${base64}` });

export function Puzzle({ pictures, isLocked, isSolved, result, onRefresh, onGrab, onDrop }: PuzzleProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { scaledWidth, scaledHeight } = useDesignScale();
  const width = scaledWidth(PICTURE.width);
  const knob = scaledHeight(BAR_HEIGHT);
  const touchDown = useSharedValue(0);
  const offset = useSharedValue(0);

  const slide = Gesture.Pan()
    .enabled(!isLocked)
    .minDistance(0)
    .onBegin(({ absoluteX }) => {
      touchDown.set(absoluteX);
      offset.set(0);
      scheduleOnRN(onGrab);
    })
    .onUpdate(({ absoluteX }) => offset.set(Math.min(Math.max(absoluteX - touchDown.get(), 0), width - knob)))
    .onFinalize(() => scheduleOnRN(onDrop, (offset.get() * SERVER_WIDTH) / width));
  const shifted = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  const trail = useAnimatedStyle(() => ({ width: offset.get() + knob }));

  return (
    <>
      <View style={styles.picture}>
        <Image style={styles.original} source={png(pictures.originalImageBase64)} />
        <Animated.Image style={[styles.strip, shifted]} source={png(pictures.jigsawImageBase64)} />
        <RefreshButton onPress={onRefresh} />
        {result && (
          <View style={styles.veil} role="status">
            <Icon of={isSolved ? CircleCheck : CircleX} size={40} color={isSolved ? colors.go : colors.stop} />
            <Text style={styles.result}>{result}</Text>
          </View>
        )}
      </View>
      <SlideBar>
        <Text style={styles.hint}>{!isSolved && t("auth.slideVerify.explain")}</Text>
        <Animated.View style={[styles.trail, trail]} />
        <GestureDetector gesture={slide}>
          <Animated.View
            style={[styles.knob, { width: knob }, shifted]}
            role="slider"
            aria-label={t("auth.slideVerify.explain")}
          >
            <Icon of={ArrowRight} size={28} color={colors.ground} />
          </Animated.View>
        </GestureDetector>
      </SlideBar>
    </>
  );
}

const useStyles = designStyles({
  picture: { ...PICTURE, borderRadius: 12, overflow: "hidden" },
  original: PICTURE,
  strip: { position: "absolute", left: 0, top: 0, width: PICTURE.width * STRIP_SHARE, height: PICTURE.height },
  veil: {
    position: "absolute",
    top: 0,
    bottom: 0,
    left: 0,
    right: 0,
    alignItems: "center",
    justifyContent: "center",
    gap: 12,
    backgroundColor: colors.backdrop,
  },
  result: { fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.text },
  hint: { fontSize: 18, lineHeight: 26, textAlign: "center", color: colors.body },
  trail: { position: "absolute", left: 0, top: 0, bottom: 0, borderRadius: 12, backgroundColor: colors.pressed },
  knob: {
    position: "absolute",
    left: 0,
    top: 0,
    bottom: 0,
    alignItems: "center",
    justifyContent: "center",
    borderRadius: 12,
    backgroundColor: colors.text,
  },
});

import { LinearGradient } from "expo-linear-gradient";
import Ban from "lucide-react-native/icons/ban";
import { Image, Text, View } from "react-native";

import turn from "@/assets/initialization/turn.webp";
import { colors, gradients } from "@/core/design/colors";
import { designStyles, bordered, inRow } from "@/core/design/designStyles";
import { useProductLine } from "@/core/robotTypes";
import { MainButton } from "@/core/views/controls/MainButton";
import { Icon } from "@/core/views/Icon";
import { Lines } from "@/core/views/Lines";
import { CalloutLine } from "@/core/views/CalloutLine";
import { useHasLongWords, useTranslation } from "@/texts";

import type { GuideStepContent } from "./guides";
import { closeUps, posturePictures, sideViews } from "./pictures";
import { useStepButton } from "./useStepButton";

type GuideStepProps = { step: GuideStepContent; onNext: () => void };

/** One step of a guide: instructions, a picture and a button. */
export function GuideStep({ step, onNext }: GuideStepProps) {
  const styles = useStyles();
  const places = usePlaces();
  const { t } = useTranslation();
  const hasLongWords = useHasLongWords();
  const line = useProductLine();
  const button = useStepButton(step, onNext);
  const { title, above, below, scene, pointer, isUntouchable } = step;

  const tips = step.tips.map((tip) => {
    const text = t(typeof tip === "string" ? tip : tip[line]);
    return <Lines key={text} style={[styles.text, title && hasLongWords && styles.small]}>{`• ${text}`}</Lines>;
  });
  const closeUp = (detail: keyof (typeof closeUps)["zefra"]) => (
    <LinearGradient style={styles.frame} colors={gradients.card}>
      <Image style={styles.closeUp} source={closeUps[line][detail]} />
    </LinearGradient>
  );
  return (
    <>
      <View style={styles.body}>
        {title ? (
          <LinearGradient
            style={[styles.card, hasLongWords && styles.higher, scene !== "front" && styles.boxCard]}
            colors={gradients.card}
          >
            <Text style={styles.title}>{t(title)}</Text>
            {tips}
          </LinearGradient>
        ) : (
          <View>
            {above && closeUp(above)}
            <View
              style={[styles.tips, above || below ? styles.detailed : styles[scene === "lying" ? "onGround" : "inBox"]]}
            >
              {tips}
            </View>
            {below && closeUp(below)}
          </View>
        )}
        <View style={[styles.picture, pointer && styles.pointed]}>
          {scene === "front" && (
            <View>
              <Image style={styles.side} source={sideViews[line]} resizeMode="contain" />
              <Image style={styles.turn} source={turn} />
            </View>
          )}
          <Image style={styles[scene]} source={posturePictures[line][scene]} resizeMode="contain" />
          {isUntouchable && (
            <View style={[styles.noTouch, styles[line]]}>
              <Icon of={Ban} size={72} color={colors.stop} />
              <Text style={styles.noTouchLabel}>{t("initialization.onLifting.noTouch")}</Text>
            </View>
          )}
          {pointer && <CalloutLine style={places[typeof pointer === "string" ? pointer : pointer[line]]} />}
        </View>
      </View>
      <MainButton
        {...button}
        style={[styles.button, button.disabled && styles.disabled]}
        label={t(step.move?.button ?? "common.confirm")}
      />
    </>
  );
}

/** The space for the line between the instructions and the picture. */
const POINTER_GAP = 186;

/**
 * The style of a line from the instructions to the point (x, y) of the picture. The line rises or falls by 34 pixels.
 */
const pointTo = (x: number, y: number, direction: "rising" | "falling" = "rising") =>
  ({
    position: "absolute",
    left: 12 - POINTER_GAP,
    top: y - (direction === "falling" ? 40 : 8),
    width: POINTER_GAP - 12 + x + 8,
    transform: direction === "falling" ? [{ scaleY: -1 }] : [],
  }) as const;

const usePlaces = designStyles({
  chest: pointTo(150, 140),
  lowChest: pointTo(150, 196),
  feetDown: pointTo(146, 382, "falling"),
  feetLifted: pointTo(160, 340, "falling"),
  back: pointTo(60, 166),
  // These two lines end at the side of the box.
  seated: pointTo(92, 246),
  standing: pointTo(122, 246),
});

const robot = { width: 396, height: 418 };
// The left edge of these pictures is dark, so they can overlap what is next to them.
const box = { width: 687, height: 435, marginLeft: -76 };

const useStyles = designStyles({
  body: { ...inRow, position: "absolute", top: 152, left: 0, right: 0, bottom: 132, justifyContent: "center" },
  card: { ...bordered, width: 360, minHeight: 260, justifyContent: "center", gap: 12, padding: 24, borderRadius: 20 },
  higher: { minHeight: 300 },
  boxCard: { width: 353, minHeight: 287 },
  title: { marginBottom: 4, fontSize: 26, lineHeight: 36, fontWeight: "600", color: colors.text },
  tips: { gap: 24 },
  onGround: { width: 396, gap: 30, marginRight: 48 },
  // With these margins, the picture of the box has the same place as in a step with `boxCard` and a callout line.
  inBox: { width: 375, marginLeft: 48, marginRight: 92 },
  detailed: { width: 350, marginVertical: 24 },
  text: { fontSize: 22, lineHeight: 32, color: colors.body },
  small: { fontSize: 18, lineHeight: 26 },
  frame: { ...bordered, width: 350, height: 208, borderRadius: 20, overflow: "hidden" },
  closeUp: { position: "absolute", left: -1, top: -1, width: 350, height: 208 },
  picture: { ...inRow, gap: 24, marginLeft: 24 },
  pointed: { marginLeft: POINTER_GAP },
  side: { width: 175, height: 320 },
  turn: { position: "absolute", left: 150, bottom: 8, width: 60, height: 30 },
  front: robot,
  hanging: robot,
  standing: robot,
  lying: { width: 436, height: 350 },
  boxSeated: box,
  boxStanding: box,
  noTouch: { position: "absolute", left: 0, right: 0, alignItems: "center", gap: 12 },
  // The sign is in front of the robot's chest.
  zefra: { top: 130 },
  pemko: { top: 168 },
  noTouchLabel: {
    paddingHorizontal: 16,
    paddingVertical: 4,
    borderRadius: 18,
    overflow: "hidden",
    backgroundColor: colors.stopBackground,
    fontSize: 20,
    lineHeight: 28,
    fontWeight: "600",
    color: colors.stopText,
  },
  button: { position: "absolute", bottom: 48, alignSelf: "center", minWidth: 280 },
  disabled: { opacity: 0.6 },
});

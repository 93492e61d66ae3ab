import type { ReactNode } from "react";
import { Image, type ImageSourcePropType, View } from "react-native";

import pointer from "@/assets/initialization/pointer.webp";
import { MainButton } from "@/core/views/controls/MainButton";
import { designStyles } from "@/core/design/designStyles";

type GuideStepProps = {
  /** What to do, on the left. */
  children: ReactNode;
  /** What it looks like, on the right. */
  picture: ReactNode;
  hasPointer?: boolean;
  button: { label: string; onPress: () => void; disabled?: boolean; isBusy?: boolean; setsMoving?: boolean };
};

/** One page of the guides: instructions, a picture, one button. */
export function GuideStep({ children, picture, hasPointer = false, button }: GuideStepProps) {
  const styles = useStyles();
  return (
    <>
      <View style={styles.body}>
        <View>{children}</View>
        {hasPointer && <Image style={styles.pointer} source={pointer} />}
        {picture}
      </View>
      <MainButton {...button} style={[styles.button, button.disabled && styles.disabled]} />
    </>
  );
}

type RobotPictureProps = { source: ImageSourcePropType; children?: ReactNode };

/** The whole robot, as large as every guide shows it. */
export function RobotPicture({ source, children }: RobotPictureProps) {
  const styles = useStyles();
  return (
    <View style={styles.robot}>
      <Image style={styles.robot} source={source} resizeMode="contain" />
      {children}
    </View>
  );
}

const useStyles = designStyles({
  body: {
    position: "absolute",
    top: 152,
    left: 0,
    right: 0,
    bottom: 132,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 24,
  },
  pointer: { width: 138, height: 48 },
  robot: { width: 396, height: 418 },
  button: { position: "absolute", bottom: 48, alignSelf: "center", minWidth: 280 },
  disabled: { opacity: 0.6 },
});

import type { ComponentProps, ReactNode } from "react";
import { Image, type ImageSourcePropType, View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { MainButton } from "@/core/views/controls/MainButton";
import { Pointer } from "@/core/views/Pointer";

import { pointerGap } from "./pointTo";

type GuideStepProps = {
  /** What to do, on the left. */
  children: ReactNode;
  /** What it looks like, on the right. */
  picture: ReactNode;
  /** Leads from the one to the other: where it ends, by `pointTo`. */
  pointer?: ComponentProps<typeof Pointer>["style"];
  button: { label: string; onPress: () => void; disabled?: boolean; isBusy?: boolean; setsMoving?: boolean };
};

/** One page of the guides: instructions, a picture, one button. */
export function GuideStep({ children, picture, pointer, button }: GuideStepProps) {
  const styles = useStyles();
  return (
    <>
      <View style={styles.body}>
        <View>{children}</View>
        <View style={[styles.picture, pointer && styles.pointed]}>
          {picture}
          {pointer && <Pointer style={pointer} />}
        </View>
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
  },
  picture: { flexDirection: "row", alignItems: "center", gap: 24, marginLeft: 24 },
  pointed: { marginLeft: pointerGap },
  robot: { width: 396, height: 418 },
  button: { position: "absolute", bottom: 48, alignSelf: "center", minWidth: 280 },
  disabled: { opacity: 0.6 },
});

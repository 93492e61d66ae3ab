import type { ReactNode } from "react";
import { Text, View } from "react-native";

import performingLight from "@/assets/swarm/performing-light.webp";
import performing from "@/assets/swarm/performing.webp";
import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { LitImage } from "@/core/views/LitImage";
import { BusyDots } from "@/core/views/waiting/BusyDots";

type FleetRunPictureProps = { title?: string; isBusy?: boolean; children?: ReactNode };

/** A picture of performing robots, with the state of their run beside it. */
export function FleetRunPicture({ title, isBusy = false, children }: FleetRunPictureProps) {
  const styles = useStyles();
  return (
    <>
      <LitImage style={styles.robots} of={{ picture: performing, light: performingLight }} />
      <View style={styles.heading}>
        <Text style={styles.title}>{title}</Text>
        {isBusy && <BusyDots style={styles.dots} />}
      </View>
      <View style={styles.notice}>{children}</View>
    </>
  );
}

const useStyles = designStyles({
  robots: at(155, 164, 970, 472),
  heading: {
    position: "absolute",
    left: 590,
    top: 198,
    height: 60,
    flexDirection: "row",
    alignItems: "flex-end",
    gap: 16,
  },
  title: {
    fontSize: 48,
    lineHeight: 56,
    fontWeight: "700",
    letterSpacing: -0.48,
    color: colors.text,
    textShadowColor: colors.background,
    textShadowOffset: { width: 3, height: 3 },
    textShadowRadius: 1,
  },
  dots: { width: 83, height: 51 },
  notice: { position: "absolute", left: 629, top: 320, width: 362, gap: 8 },
});

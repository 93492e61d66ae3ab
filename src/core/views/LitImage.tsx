import type { ComponentProps } from "react";
import { Image, type ImageSourcePropType, StyleSheet, View } from "react-native";

export type LitPicture = { picture: ImageSourcePropType; light: ImageSourcePropType };

type LitImageProps = Pick<ComponentProps<typeof Image>, "resizeMode"> & {
  of: LitPicture;
  style: ComponentProps<typeof View>["style"];
};

/**
 * A picture on top of its glow. `npm run pictures` saves them as two files, since soft light in a lossy picture shows
 * visible steps.
 */
export function LitImage({ of, style, resizeMode }: LitImageProps) {
  return (
    <View style={style}>
      <Image style={styles.layer} source={of.light} resizeMode={resizeMode} />
      <Image style={styles.layer} source={of.picture} resizeMode={resizeMode} />
    </View>
  );
}

const styles = StyleSheet.create({ layer: { position: "absolute", width: "100%", height: "100%" } });

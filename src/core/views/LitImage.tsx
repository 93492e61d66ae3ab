import type { ComponentProps } from "react";
import { Image, type ImageSourcePropType, StyleSheet, View } from "react-native";

export type LitPicture = { picture: ImageSourcePropType; light: ImageSourcePropType };

/** A picture over its light, which `npm run pictures` saves apart: lossy pictures of soft light show steps. */
export function LitImage({ of, style }: { of: LitPicture; style: ComponentProps<typeof View>["style"] }) {
  return (
    <View style={style}>
      <Image style={styles.layer} source={of.light} />
      <Image style={styles.layer} source={of.picture} />
    </View>
  );
}

const styles = StyleSheet.create({ layer: { position: "absolute", width: "100%", height: "100%" } });

import { Image, type ImageSourcePropType, type ImageStyle, type StyleProp, Text } from "react-native";

import chosen from "@/assets/core/chosen.webp";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

import { Card } from "./Card";

type ChoiceCardProps = {
  title: string;
  image: ImageSourcePropType;
  imageStyle: StyleProp<ImageStyle>;
  isSelected: boolean;
  onPress: () => void;
};

/** One of two or three choices that are side by side in a dialog. */
export function ChoiceCard({ title, image, imageStyle, isSelected, onPress }: ChoiceCardProps) {
  const styles = useStyles();
  return (
    <Card style={[styles.card, isSelected && styles.selected]} role="radio" aria-checked={isSelected} onPress={onPress}>
      <Image style={imageStyle} source={image} resizeMode="contain" />
      <Text style={styles.title}>{title}</Text>
      {isSelected && <Image style={styles.chosen} source={chosen} />}
    </Card>
  );
}

const useStyles = designStyles({
  card: { width: 320, height: 380, alignItems: "center", paddingTop: 16 },
  selected: { borderColor: colors.text },
  title: { marginTop: 16, fontSize: 22, lineHeight: 32, fontWeight: "500", color: colors.text },
  chosen: { position: "absolute", right: -1, bottom: -1, square: 50 },
});

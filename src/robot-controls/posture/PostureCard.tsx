import { Image, type ImageSourcePropType, Text } from "react-native";

import chosen from "@/assets/core/chosen.webp";
import { Card } from "@/core/Card";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

type PostureCardProps = { title: string; image: ImageSourcePropType; isSelected: boolean; onPress: () => void };

export function PostureCard({ title, image, isSelected, onPress }: PostureCardProps) {
  const styles = useStyles();
  return (
    <Card style={[styles.card, isSelected && styles.selected]} role="radio" aria-checked={isSelected} onPress={onPress}>
      <Image style={styles.image} source={image} />
      <Text style={styles.title}>{title}</Text>
      {isSelected && <Image style={styles.chosen} source={chosen} />}
    </Card>
  );
}

const useStyles = designStyles({
  card: { width: 320, height: 380, alignItems: "center", paddingTop: 16 },
  selected: { borderColor: colors.text },
  image: { width: 272, height: 285 },
  title: { marginTop: 16, fontSize: 22, lineHeight: 32, fontWeight: "500", color: colors.text },
  chosen: { position: "absolute", right: -1, bottom: -1, square: 50 },
});

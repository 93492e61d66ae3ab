import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from "react-native";

import empty from "@/assets/core/empty.webp";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

type EmptyStateProps = {
  title?: string;
  description?: string;
  icon?: ImageSourcePropType;
  iconStyle?: StyleProp<ImageStyle>;
  style?: StyleProp<ViewStyle>;
  descriptionStyle?: StyleProp<TextStyle>;
};

/** Stands in for a list or a panel that has nothing to show. */
export function EmptyState({ title, description, icon = empty, iconStyle, style, descriptionStyle }: EmptyStateProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={[styles.area, style]}>
      <Image style={[styles.icon, iconStyle]} source={icon} resizeMode="contain" />
      <Text style={styles.title}>{title ?? t("common.components.emptyState.title")}</Text>
      {!!description && <Text style={[styles.description, descriptionStyle]}>{description}</Text>}
    </View>
  );
}

const useStyles = designStyles({
  area: { flex: 1, alignItems: "center", justifyContent: "center", backgroundColor: colors.ground },
  icon: { square: 128 },
  title: { marginTop: 12, fontSize: 18, lineHeight: 26, color: colors.faint },
  description: { marginTop: 4, fontSize: 14, lineHeight: 20, textAlign: "center", color: colors.muted },
});

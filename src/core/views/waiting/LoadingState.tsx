import { ActivityIndicator, type StyleProp, Text, View, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

type LoadingStateProps = { title?: string; color?: string; style?: StyleProp<ViewStyle> };

/** Shown instead of a list or a panel while its data is loading. */
export function LoadingState({ title, color = colors.muted, style }: LoadingStateProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const text = title ?? t("common.loading");
  return (
    <View style={[styles.area, style]} role="status">
      <ActivityIndicator size="large" color={color} />
      {!!text && <Text style={[styles.title, { color }]}>{text}</Text>}
    </View>
  );
}

const useStyles = designStyles({
  area: { ...centered, gap: 12 },
  title: { fontSize: 16, lineHeight: 24 },
});

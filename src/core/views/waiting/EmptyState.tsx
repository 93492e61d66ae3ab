import type { ReactNode } from "react";
import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  Text,
  View,
  type ViewStyle,
} from "react-native";

import sleepingPemko from "@/assets/core/empty-pemko.webp";
import sleepingZefra from "@/assets/core/empty-zefra.webp";
import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { useProductLine } from "@/core/robotTypes";
import { Pill } from "@/core/views/controls/Pill";
import { useTranslation } from "@/texts";

const sleeping = { zefra: sleepingZefra, pemko: sleepingPemko };

type EmptyStateProps = {
  title?: string;
  /** Colour of the title, for lighter backgrounds. By default, the title is lighter if something follows below it. */
  color?: string;
  description?: string;
  icon?: ImageSourcePropType;
  iconStyle?: StyleProp<ImageStyle>;
  style?: StyleProp<ViewStyle>;
  /** Shows a retry button, for content that could not be loaded. */
  onRetry?: () => void;
  /** Other actions that the user can take. */
  children?: ReactNode;
};

/** Shown instead of a list or a panel that has no content. */
export function EmptyState({
  title,
  description,
  icon,
  iconStyle,
  style,
  onRetry,
  children,
  color = description || onRetry || children ? colors.body : colors.muted,
}: EmptyStateProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const line = useProductLine();
  return (
    <View style={[styles.area, style]}>
      <Image style={[styles.icon, iconStyle]} source={icon ?? sleeping[line]} resizeMode="contain" />
      <Text style={[styles.title, { color }]}>{title ?? t("common.components.emptyState.title")}</Text>
      {!!description && <Text style={styles.description}>{description}</Text>}
      {onRetry && <Pill style={styles.retry} label={t("common.retry")} onPress={onRetry} />}
      {children}
    </View>
  );
}

const useStyles = designStyles({
  area: { ...centered, flex: 1, backgroundColor: colors.background },
  icon: { square: 128 },
  title: { marginTop: 12, fontSize: 18, lineHeight: 26 },
  description: { marginTop: 4, fontSize: 14, lineHeight: 20, textAlign: "center", color: colors.body },
  retry: { marginTop: 16 },
});

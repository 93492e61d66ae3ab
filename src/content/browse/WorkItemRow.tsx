import Check from "lucide-react-native/icons/check";
import Plus from "lucide-react-native/icons/plus";
import { ActivityIndicator, Image, Text, View } from "react-native";

import noFilm from "@/assets/content/no-film.webp";
import covered from "@/assets/content/video-default-small.webp";
import { colors } from "@/core/design/colors";
import { Icon } from "@/core/views/Icon";
import { Play } from "@/core/views/icons/drawnIcons";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import type { WorkItem } from "../works/WorkItem";
import { useStyles } from "./WorkItemRow.styles";

export type WorkItemRowProps = {
  item: WorkItem;
  isActive: boolean;
  onPress: () => void;
  showAddButton?: boolean;
  onAdd?: () => void;
  isAdded?: boolean;
  isAdding?: boolean;
  addDisabled?: boolean;
  itemBackgroundColor?: string;
  /** Given, a press on the picture of a work with a film asks for it. */
  onPreview?: () => void;
};

export function WorkItemRow({
  item,
  isActive,
  onPress,
  showAddButton = false,
  onAdd = onPress,
  isAdded = false,
  isAdding = false,
  addDisabled = false,
  itemBackgroundColor = colors.surface,
  onPreview,
}: WorkItemRowProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { name, duration, posterLocal, posterUri, videoUri, videoUriList, difficulty, tags = [] } = item;
  const hasFilm = !!videoUri || !!videoUriList?.length;
  const poster = posterLocal ?? (posterUri ? { uri: posterUri } : undefined);
  const risks = difficulty !== "hard" ? [] : tags.length > 0 ? tags : [t("console.dance.highRiskTag")];
  const preview = hasFilm ? onPreview : undefined;
  const ground = { backgroundColor: isActive ? colors.control : itemBackgroundColor };
  return (
    <View>
      {isActive && !showAddButton && <View style={styles.pointer} />}
      <Touchable style={[styles.row, ground]} aria-label={name} aria-selected={isActive} onPress={onPress}>
        <Touchable
          style={styles.poster}
          role={preview ? "button" : "none"}
          aria-label={preview && `${t("console.dance.playPreview")} ${name}`}
          onPress={preview ?? onPress}
        >
          {/* Also stands in for a poster that is still loading, or can't be had. */}
          <Image style={styles.picture} source={hasFilm ? covered : noFilm} />
          {poster && <Image style={styles.picture} source={poster} />}
          {preview && (
            <View style={styles.badge}>
              <Icon of={Play} size={18} />
            </View>
          )}
        </Touchable>
        <View style={styles.about}>
          <Text style={styles.name} numberOfLines={1}>
            {name}
          </Text>
          <View style={styles.facts}>
            {risks.map((risk, i) => (
              <View key={i} style={styles.chip}>
                <Text style={styles.chipLabel} numberOfLines={1}>
                  {risk}
                </Text>
              </View>
            ))}
            {!!duration && <Text style={[styles.duration, isActive && styles.activeDuration]}>{duration}</Text>}
          </View>
        </View>
        {showAddButton && (
          <Touchable
            style={[styles.add, addDisabled && !isAdding && styles.dimmed]}
            aria-label={name}
            hitSlop={8}
            disabled={addDisabled}
            onPress={onAdd}
          >
            {isAdding ? (
              <ActivityIndicator size="small" color={colors.text} />
            ) : (
              <Icon of={isAdded ? Check : Plus} size={24} />
            )}
          </Touchable>
        )}
      </Touchable>
    </View>
  );
}

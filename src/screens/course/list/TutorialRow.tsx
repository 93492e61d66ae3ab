import ChevronRight from "lucide-react-native/icons/chevron-right";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, bordered, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

import { getTutorialDisplayTitle, type TutorialRecord } from "../TutorialRecord";
import { UpdatedLine } from "../UpdatedLine";
import { TutorialCover } from "./TutorialCover";
import { splitSearchTitleSegments } from "./tutorialRows";

type TutorialRowProps = { tutorial: TutorialRecord; search: string; onPress: () => void };

export function TutorialRow({ tutorial, search, onPress }: TutorialRowProps) {
  const styles = useStyles();
  const title = getTutorialDisplayTitle(tutorial);
  return (
    <Touchable style={styles.row} aria-label={title || undefined} onPress={onPress}>
      <TutorialCover tutorial={tutorial} />
      <View style={styles.words}>
        <Text style={styles.title} numberOfLines={2}>
          {splitSearchTitleSegments(title, search).map(({ text, isHighlighted }, i) => (
            <Text key={i} style={isHighlighted && styles.found}>
              {text}
            </Text>
          ))}
        </Text>
        <UpdatedLine at={tutorial.updated_at} />
      </View>
      <Icon of={ChevronRight} size={24} color={colors.faint} />
    </Touchable>
  );
}

const useStyles = designStyles({
  row: {
    ...bordered,
    ...inRow,
    height: 124,
    gap: 24,
    paddingLeft: 12,
    paddingRight: 24,
    borderRadius: 12,
    backgroundColor: colors.surface,
  },
  words: { flex: 1, height: 98, justifyContent: "space-between" },
  title: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  found: { color: colors.warm },
});

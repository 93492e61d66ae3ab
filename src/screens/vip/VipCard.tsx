import Mars from "lucide-react-native/icons/mars";
import PencilLine from "lucide-react-native/icons/pencil-line";
import Trash2 from "lucide-react-native/icons/trash-2";
import Venus from "lucide-react-native/icons/venus";
import { Image, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Panel } from "@/core/views/Panel";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import type { VipPerson } from "./faces";

type VipCardProps = { person: VipPerson; onEdit: () => void; onDelete: () => void };

export function VipCard({ person, onEdit, onDelete }: VipCardProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { person_name, face_image, job, gender, updated_at } = person;
  return (
    <Panel style={styles.card}>
      {/* The pictures can be large photos: a long list of them would fill Android's memory. */}
      <Image
        style={styles.face}
        source={face_image ? { uri: face_image } : undefined}
        resizeMode="contain"
        resizeMethod="resize"
      />
      <View style={styles.about}>
        <View style={styles.line}>
          <Text style={styles.name} numberOfLines={1}>
            {person_name}
          </Text>
          {gender === 1 ? <Icon of={Mars} size={18} color="#6FB6E8" /> : <Icon of={Venus} size={18} color="#D99BC4" />}
        </View>
        <Text style={styles.job} numberOfLines={1}>
          {job}
        </Text>
        <Text style={styles.date} numberOfLines={1}>
          {updated_at}
        </Text>
      </View>
      <Touchable style={styles.button} aria-label={t("common.edit")} hitSlop={10} onPress={onEdit}>
        <Icon of={PencilLine} size={30} color={colors.body} />
      </Touchable>
      <Touchable style={styles.button} aria-label={t("common.delete")} hitSlop={10} onPress={onDelete}>
        <Icon of={Trash2} size={30} color={colors.body} />
      </Touchable>
    </Panel>
  );
}

const useStyles = designStyles({
  card: {
    ...inRow,
    width: 604,
    height: 130,
    // With the border of 1 pixel, the content begins 20 pixels from the edge.
    paddingLeft: 19,
    paddingRight: 27,
    gap: 24,
    borderRadius: 20,
  },
  face: { square: 90, borderRadius: 45, backgroundColor: colors.well },
  about: { flex: 1, gap: 2 },
  line: { ...inRow, gap: 8 },
  name: { flexShrink: 1, fontSize: 22, lineHeight: 30, fontWeight: "600", color: colors.text },
  job: { fontSize: 18, lineHeight: 26, color: colors.body },
  date: { fontSize: 16, lineHeight: 24, color: colors.muted },
  button: { square: 30 },
});

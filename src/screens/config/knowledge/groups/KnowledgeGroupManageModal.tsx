import Pencil from "lucide-react-native/icons/pencil";
import Trash2 from "lucide-react-native/icons/trash-2";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { FadedRows } from "@/core/views/FadedRows";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { Badge } from "../../parts/Badge";
import { SideDrawer } from "../SideDrawer";
import type { KnowledgeGroup } from "./useGroups";

type KnowledgeGroupManageModalProps = {
  isOpen: boolean;
  groups: KnowledgeGroup[];
  onClose: () => void;
  onRename: (group: KnowledgeGroup) => void;
  onDelete: (group: KnowledgeGroup) => void;
};

/** Lists the groups of a robot, to rename or delete them. */
export function KnowledgeGroupManageModal(props: KnowledgeGroupManageModalProps) {
  const { isOpen, groups, onClose, onRename, onDelete } = props;
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <SideDrawer isOpen={isOpen} title={t("config.knowledge.groups.manageDialog.title")} onClose={onClose}>
      <FadedRows
        style={styles.area}
        background={colors.drawerFoot}
        contentContainerStyle={styles.content}
        data={groups}
        keyExtractor={({ id }) => id}
        ListFooterComponent={<Text style={styles.note}>{t("config.knowledge.groups.manageDialog.note")}</Text>}
        renderItem={({ item: group }) => (
          <View style={styles.row}>
            <View style={styles.group}>
              <Text style={[styles.name, group.isDefault && styles.defaultName]} numberOfLines={1}>
                {group.name}
              </Text>
              {group.isDefault && <Badge label={t("config.knowledge.groups.defaultTag")} />}
            </View>
            <Text style={styles.count} numberOfLines={1}>
              {t("config.knowledge.groups.manageDialog.documentCount", { count: group.documentCount })}
            </Text>
            <GroupAction
              icon={Pencil}
              label={`${t("config.knowledge.groups.rename")}: ${group.name}`}
              disabled={group.isDefault}
              onPress={() => onRename(group)}
            />
            <GroupAction
              icon={Trash2}
              label={`${t("common.delete")}: ${group.name}`}
              disabled={group.isDefault}
              onPress={() => onDelete(group)}
            />
          </View>
        )}
      />
    </SideDrawer>
  );
}

type GroupActionProps = { icon: Drawing; label: string; disabled: boolean; onPress: () => void };

const GroupAction = ({ icon, label, disabled, onPress }: GroupActionProps) => (
  <Touchable aria-label={label} hitSlop={12} disabled={disabled} onPress={onPress}>
    <Icon of={icon} size={24} color={disabled ? colors.control : colors.body} />
  </Touchable>
);

const useStyles = designStyles({
  area: { flex: 1 },
  content: { paddingHorizontal: 32, paddingBottom: 40 },
  row: { ...inRow, height: 81, gap: 42, borderBottomWidth: 1, borderColor: colors.control },
  group: { ...inRow, width: 322, gap: 16 },
  name: { flexShrink: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  // Leaves room for the badge.
  defaultName: { maxWidth: 240 },
  count: { flex: 1, fontSize: 18, lineHeight: 26, color: colors.body },
  note: { marginTop: 24, fontSize: 16, lineHeight: 24, color: colors.body },
});

import FileText from "lucide-react-native/icons/file-text";
import Trash2 from "lucide-react-native/icons/trash-2";
import { ActivityIndicator, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import type { KnowledgeDocument } from "../useKnowledge";
import { useColumnStyles } from "./useColumnStyles";
import { formatUploadTime } from "./documentRules";
import { DocumentStatusMark } from "./DocumentStatusMark";

const tints = { enable: colors.go, disable: colors.stopText };

/** In design pixels, together with the line above the row. */
export const ROW_HEIGHT = 65;

type DocumentRowProps = {
  document: KnowledgeDocument;
  /** Whether the robot already uses as many documents as it can. */
  isLimitReached: boolean;
  canDelete: boolean;
  onView: (id: string) => void;
  onEnable: (id: string) => void;
  onAsk: (about: "disable" | "delete", id: string) => void;
};

export function DocumentRow(props: DocumentRowProps) {
  const { document, isLimitReached, canDelete, onView, onEnable, onAsk } = props;
  const { id, name, status, uploadedAt, isEnabled, isChanging } = document;
  const styles = { ...useColumnStyles(), ...useStyles() };
  const { t } = useTranslation();
  const toggle = isEnabled ? "disable" : "enable";
  const isDimmed = isChanging || (!isEnabled && isLimitReached);
  return (
    <View style={styles.row} role="row" aria-label={name}>
      <View style={[styles.name, styles.nameCell]}>
        <Icon of={FileText} size={22} color={colors.muted} />
        <Text style={styles.fileName} numberOfLines={1}>
          {name}
        </Text>
      </View>
      <View style={styles.statusCell}>
        <DocumentStatusMark status={status} />
      </View>
      <Text style={[styles.uploadedAt, styles.time]} numberOfLines={1}>
        {formatUploadTime(uploadedAt)}
      </Text>
      <View style={[styles.actions, styles.actionCell]}>
        <LinkButton
          label={t("config.knowledge.actions.view")}
          disabled={status === "parsing"}
          onPress={() => onView(id)}
        />
        <View style={styles.toggle}>
          {isChanging && <ActivityIndicator size={16} color={colors.body} />}
          {(status === "active" || status === "available") && (
            <LinkButton
              label={t(`config.knowledge.actions.${toggle}`)}
              color={isDimmed ? colors.muted : tints[toggle]}
              disabled={isChanging}
              onPress={() => (isEnabled ? onAsk("disable", id) : onEnable(id))}
            />
          )}
        </View>
        <Touchable
          aria-label={`${t("common.delete")}: ${name}`}
          hitSlop={12}
          disabled={!canDelete}
          onPress={() => onAsk("delete", id)}
        >
          <Icon of={Trash2} size={22} color={canDelete ? colors.body : colors.control} />
        </Touchable>
      </View>
    </View>
  );
}

const useStyles = designStyles({
  row: { ...inRow, height: ROW_HEIGHT, borderTopWidth: 1, borderColor: colors.control },
  nameCell: { ...inRow, gap: 10, paddingRight: 20 },
  fileName: { flex: 1, fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.text },
  // "Can Be Enabled" is wider than this column, and extends into the empty start of the next one.
  statusCell: { ...inRow, width: 136, gap: 8, marginRight: -32 },
  time: { fontSize: 16, lineHeight: 24, color: colors.body },
  actionCell: { ...inRow, justifyContent: "flex-end", gap: 20 },
  toggle: { ...inRow, width: 84, justifyContent: "flex-end", gap: 8 },
});

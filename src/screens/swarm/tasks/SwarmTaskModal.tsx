import ChevronRight from "lucide-react-native/icons/chevron-right";
import { type ReactNode, useState } from "react";
import { ScrollView, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { fieldRow } from "@/core/views/controls/fieldRow";
import { TextField } from "@/core/views/controls/TextField";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { LinkWorkActionSheet } from "../works/LinkWorkActionSheet";
import type { SwarmTask } from "./useSwarmTaskStore";
import { useTaskForm } from "./useTaskForm";

type SwarmTaskModalProps = {
  /** The task to edit. Without it, a new task is created. */
  task?: SwarmTask;
  onClose: () => void;
};

const NAME_LENGTH = 20;

/** Edits the name of a task, and the work that it is linked to. */
export function SwarmTaskModal({ task, onClose }: SwarmTaskModalProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const form = useTaskForm(task, onClose);
  const [isPicking, setIsPicking] = useState(false);
  const stopPicking = () => {
    setIsPicking(false);
    form.leaveWork();
  };
  const title = t(task ? "swarm.taskModal.editTitle" : "swarm.taskModal.addTitle");
  return (
    <>
      <DialogCard isOpen title={title} width={600} minHeight={440} hasCross onClose={onClose} closesBeside={false}>
        <ScrollView style={styles.body} contentContainerStyle={styles.fields} keyboardShouldPersistTaps="handled">
          <View>
            <RequiredLabel>{t("swarm.taskModal.taskName")}</RequiredLabel>
            <TextField
              aria-label={t("swarm.taskModal.taskName")}
              placeholder={t("swarm.taskModal.taskNamePlaceholder")}
              maxLength={NAME_LENGTH}
              value={form.name}
              onChangeText={form.setName}
              onBlur={form.leaveName}
              error={form.nameError}
              counterFontPx={16}
            />
          </View>
          <View>
            <RequiredLabel>{t("swarm.taskModal.linkedWork")}</RequiredLabel>
            <Touchable
              style={[styles.choice, !!form.workError && styles.wrong]}
              aria-label={`${t("swarm.taskModal.linkedWork")} ${form.workName ?? ""}`}
              onPress={() => setIsPicking(true)}
            >
              <Text style={[styles.work, !form.workName && styles.noWork]} numberOfLines={1}>
                {form.workName || t("swarm.taskModal.selectLinkedWork")}
              </Text>
              <Icon of={ChevronRight} size={24} color={colors.muted} />
            </Touchable>
            {!!form.workError && (
              <Text style={styles.error} role="alert">
                {form.workError}
              </Text>
            )}
          </View>
        </ScrollView>
        <DialogFooter
          buttons={[
            { label: t("common.cancel"), color: colors.body, onPress: onClose },
            { label: t("common.save"), isMain: true, onPress: form.save },
          ]}
        />
      </DialogCard>
      {isPicking && <LinkWorkActionSheet onClose={stopPicking} onSelect={form.pick} />}
    </>
  );
}

function RequiredLabel({ children }: { children: ReactNode }) {
  const styles = useStyles();
  return (
    <Text style={styles.label}>
      <Text style={styles.star}>* </Text>
      {children}
    </Text>
  );
}

const useStyles = designStyles({
  body: { flexShrink: 1 },
  fields: { gap: 20, paddingTop: 24, paddingBottom: 32, paddingHorizontal: 32 },
  label: { marginBottom: 12, fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.body },
  star: { color: colors.stopText },
  choice: fieldRow,
  wrong: { borderColor: colors.stop },
  work: { flex: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  noWork: { color: colors.muted },
  error: { marginTop: 8, fontSize: 16, lineHeight: 24, color: colors.stopText },
});

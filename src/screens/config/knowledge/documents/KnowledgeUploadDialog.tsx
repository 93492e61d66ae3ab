import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";
import { useTranslation } from "@/texts";

import { NameDialog } from "../NameDialog";
import { NAME_MAX_LENGTH } from "./useUpload";

type KnowledgeUploadDialogProps = {
  /** The name that the document will get. Without a name, the dialog is closed. */
  name?: string;
  isUploading: boolean;
  onCancel: () => void;
  onConfirm: (name: string) => void;
};

/** Asks for the name of a document, and then waits for its upload. */
export function KnowledgeUploadDialog({ name, isUploading, onCancel, onConfirm }: KnowledgeUploadDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <>
      <NameDialog
        isOpen={name !== undefined && !isUploading}
        title={t("common.confirmUpload")}
        label={t("common.fileNameLabel")}
        initialName={name}
        maxLength={NAME_MAX_LENGTH}
        onCancel={onCancel}
        onConfirm={onConfirm}
      />
      <DialogCard isOpen={isUploading} minHeight={282} onClose={onCancel} closesBeside={false}>
        <View style={styles.busy} role="status">
          <LoadingImage style={styles.spinner} />
          <Text style={styles.text}>{t("config.knowledge.uploadDialog.uploading")}</Text>
        </View>
        <DialogFooter buttons={[{ label: t("common.cancel"), onPress: onCancel }]} />
      </DialogCard>
    </>
  );
}

const useStyles = designStyles({
  busy: { ...centered, flexGrow: 1, gap: 12 },
  spinner: { square: 80 },
  text: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
});

import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";
import { useTranslation } from "@/texts";

import { NameDialog } from "../NameDialog";
import { NAME_MAX_LENGTH } from "./useUpload";

type KnowledgeUploadDialogProps = {
  /** Under which the document is to be kept; without it, nothing is open. */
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
        title={t("config.knowledge.uploadDialog.title")}
        label={t("config.knowledge.uploadDialog.fileName")}
        initialName={name}
        maxLength={NAME_MAX_LENGTH}
        onCancel={onCancel}
        onConfirm={onConfirm}
      />
      <ConfirmDialog isOpen={isUploading} title="" showConfirm={false} cancelsOnBack onCancel={onCancel}>
        <LoadingImage style={styles.spinner} />
        <Text style={styles.text} role="status">
          {t("config.knowledge.uploadDialog.uploading")}
        </Text>
      </ConfirmDialog>
    </>
  );
}

const useStyles = designStyles({
  spinner: { square: 80 },
  text: { marginTop: 12, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
});

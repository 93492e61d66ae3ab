import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";
import { useTranslation } from "@/texts";

import { NameDialog } from "../NameDialog";
import { NAME_MAX_LENGTH, type useDocumentUpload } from "./useDocumentUpload";

/** Asks for the name of the picked document, and then waits for its upload. */
export function KnowledgeUploadDialog({ upload }: { upload: ReturnType<typeof useDocumentUpload> }) {
  const { name, isUploading, cancel, confirm } = upload;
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
        onCancel={cancel}
        onConfirm={confirm}
      />
      <DialogCard isOpen={isUploading} minHeight={282} onClose={cancel} closesBeside={false}>
        <View style={styles.busy} role="status">
          <LoadingImage style={styles.spinner} />
          <Text style={styles.text}>{t("config.knowledge.uploadDialog.uploading")}</Text>
        </View>
        <DialogFooter buttons={[{ label: t("common.cancel"), onPress: cancel }]} />
      </DialogCard>
    </>
  );
}

const useStyles = designStyles({
  busy: { ...centered, flexGrow: 1, gap: 12 },
  spinner: { square: 80 },
  text: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
});

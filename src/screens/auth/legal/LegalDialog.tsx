import { useEffect, useState } from "react";
import { ActivityIndicator, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { packagedFile } from "@/platform/packagedFile";
import { PdfView } from "@/platform/PdfView";
import { useLocaleStore, useTranslation } from "@/texts";

import { type LegalDocument, legalDocuments } from "./legalDocuments";

type LegalDialogProps = { document?: LegalDocument; onClose: () => void };

/** Shows the terms of service or the privacy policy, if `document` is set. */
export function LegalDialog({ document, onClose }: LegalDialogProps) {
  const { t } = useTranslation();
  const language = useLocaleStore(({ locale }) => locale);
  if (!document) return null;
  return (
    <ConfirmDialog
      isOpen
      width={840}
      height={574}
      title={t(legalDocuments[document].title)}
      confirmText={t("common.close")}
      showCancel={false}
      onConfirm={onClose}
      onClose={onClose}
    >
      <Pages key={document + language} source={legalDocuments[document][language]} />
    </ConfirmDialog>
  );
}

function Pages({ source }: { source: number }) {
  const styles = useStyles();
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    packagedFile(source).then(setAddress, (error) => console.warn("[PhoneInputStep] failed to load pdf asset", error));
  }, [source]);
  return (
    <View style={styles.pages}>
      {address ? <PdfView address={address} /> : <ActivityIndicator size="large" color={colors.text} />}
    </View>
  );
}

const useStyles = designStyles({
  pages: {
    width: 792,
    height: 370,
    justifyContent: "center",
    borderRadius: 12,
    overflow: "hidden",
    backgroundColor: colors.surface,
  },
});

import { useState } from "react";
import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { isPlainName } from "@/core/isPlainName";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { NameField } from "@/core/views/controls/NameField";
import { useTranslation } from "@/texts";

import { withoutMp4 } from "./videoRules";

type RenameProps = {
  /** The name of the file. It may be longer than what the user can type. */
  initialName: string;
  onClose: () => void;
  onConfirm: (name: string) => void;
};

const MAX_LENGTH = 10;

/** Asks for the name of a video before its upload. */
export const UploadRenameModal = ({ isOpen, ...dialog }: RenameProps & { isOpen: boolean }) =>
  isOpen && <OpenDialog {...dialog} />;

function OpenDialog({ initialName, onClose, onConfirm }: RenameProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [text, setText] = useState(withoutMp4(initialName));
  const [isWrong, setIsWrong] = useState(false);
  const name = withoutMp4(text.trim());
  const change = (typed: string) => {
    setText(withoutMp4(typed).slice(0, MAX_LENGTH));
    setIsWrong(false);
  };
  const confirm = () => (isPlainName(name) ? onConfirm(name) : setIsWrong(true));
  return (
    <DialogCard isOpen hasCross width={560} minHeight={364} title={t("common.confirmUpload")} onClose={onClose}>
      <View style={styles.body}>
        <NameField
          label={t("common.fileNameLabel")}
          placeholder={t("imitate.fileNamePlaceholder")}
          value={text}
          canClear
          error={isWrong ? t("common.invalidNameChars") : undefined}
          onChangeText={change}
        />
      </View>
      <DialogFooter
        buttons={[
          { label: t("common.cancel"), onPress: onClose },
          { label: t("imitate.confirm"), isMain: true, disabled: !name, onPress: confirm },
        ]}
      />
    </DialogCard>
  );
}

const useStyles = designStyles({ body: { flexGrow: 1, paddingHorizontal: 24, paddingTop: 48, paddingBottom: 24 } });

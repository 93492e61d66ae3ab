import { useState } from "react";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { Radio } from "@/core/views/controls/Radio";
import { TextField } from "@/core/views/controls/TextField";
import { FormField } from "@/screens/map/stations/FormField";
import { useTranslation } from "@/texts";

import { FaceBox } from "./FaceBox";
import { emptyForm, formErrorsOf, type VipFormValues } from "./formRules";
import { useFaceUpload } from "./useFaceUpload";

type VipModalProps = {
  type: "add" | "edit";
  initialData?: VipFormValues;
  onConfirm: (values: VipFormValues) => void;
  onClose: () => void;
};

const genders = { male: 1, female: 2 };

/**
 * The form for a guest's name, job, gender and picture. It is mounted only while it is open, so that it starts afresh.
 */
export function VipModal({ type, initialData = emptyForm, onConfirm, onClose }: VipModalProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [values, setValues] = useState(initialData);
  const change = (fields: Partial<VipFormValues>) => setValues((now) => ({ ...now, ...fields }));
  const { pick, isUploading, confirmDialog } = useFaceUpload((image) => change({ image }));
  const [isTried, setIsTried] = useState(false);
  const errors = formErrorsOf(values);
  const errorOf = (field: keyof VipFormValues) => (isTried && errors[field] ? t(errors[field]) : undefined);

  const submit = () => {
    if (Object.keys(errors).length > 0) return setIsTried(true);
    onClose();
    onConfirm(values);
  };
  const text = (field: "person_name" | "job", name: "personName" | "job") => (
    <FormField label={t(`vip.vipModal.labels.${name}`)} isRequired>
      <TextField
        aria-label={t(`vip.vipModal.labels.${name}`)}
        placeholder={t(`vip.vipModal.placeholders.${name}`)}
        value={values[field]}
        onChangeText={(value) => change({ [field]: value })}
        error={errorOf(field)}
      />
    </FormField>
  );
  return (
    <>
      <DialogCard
        isOpen
        title={t(`vip.vipModal.title.${type}`)}
        hasCross
        width={760}
        minHeight={594}
        onClose={onClose}
        // People tap outside to close the keyboard. That must not discard their changes.
        closesBeside={!isUploading && JSON.stringify(values) === JSON.stringify(initialData)}
      >
        <View style={styles.body}>
          <FormField style={styles.column} label={t("vip.vipModal.labels.avatar")} isRequired error={errorOf("image")}>
            <FaceBox image={values.image} isUploading={isUploading} onPress={pick} />
          </FormField>
          <View style={[styles.column, styles.fields]}>
            {text("person_name", "personName")}
            {text("job", "job")}
            <FormField label={t("vip.vipModal.labels.gender")} isRequired error={errorOf("gender")}>
              <View style={styles.radios}>
                {(["male", "female"] as const).map((gender) => (
                  <Radio
                    key={gender}
                    label={t(`vip.vipModal.genderOptions.${gender}`)}
                    isChosen={values.gender === genders[gender]}
                    restColor={colors.body}
                    onChoose={() => change({ gender: genders[gender] })}
                  />
                ))}
              </View>
            </FormField>
          </View>
        </View>
        <DialogFooter
          buttons={[
            { label: t("common.cancel"), color: colors.body, onPress: onClose },
            { label: t("common.confirm"), color: colors.stopText, isMain: true, onPress: submit },
          ]}
        />
      </DialogCard>
      {confirmDialog}
    </>
  );
}

const useStyles = designStyles({
  body: { flex: 1, flexDirection: "row", gap: 32, paddingTop: 44, paddingBottom: 28, paddingHorizontal: 32 },
  column: { flex: 1 },
  fields: { gap: 24 },
  radios: { ...inRow, height: 36, gap: 48 },
});

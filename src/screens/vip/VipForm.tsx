import { useState } from "react";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { Radio } from "@/core/views/controls/Radio";
import { TextField } from "@/core/views/controls/TextField";
import { FormField } from "@/screens/map/stations/FormField";
import { useTranslation } from "@/texts";

import { FaceBox } from "./FaceBox";
import { faultsOf, type VipFormValues } from "./formRules";

type VipFormProps = {
  values: VipFormValues;
  onChange: (fields: Partial<VipFormValues>) => void;
  onPick: () => void;
  isUploading: boolean;
  onCancel: () => void;
  onSubmit: () => void;
};

const genders = { male: 1, female: 2 };

export function VipForm({ values, onChange, onPick, isUploading, onCancel, onSubmit }: VipFormProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isTried, setIsTried] = useState(false);
  const faults = isTried ? faultsOf(values) : {};
  const errorOf = (field: keyof VipFormValues) => faults[field] && t(faults[field]);
  const submit = () => {
    if (Object.keys(faultsOf(values)).length > 0) setIsTried(true);
    else onSubmit();
  };
  const text = (field: "person_name" | "job", name: "personName" | "job") => (
    <FormField label={t(`vip.vipModal.labels.${name}`)} isRequired>
      <TextField
        aria-label={t(`vip.vipModal.labels.${name}`)}
        placeholder={t(`vip.vipModal.placeholders.${name}`)}
        value={values[field]}
        onChangeText={(value) => onChange({ [field]: value })}
        error={errorOf(field)}
      />
    </FormField>
  );
  return (
    <>
      <View style={styles.body}>
        <FormField style={styles.column} label={t("vip.vipModal.labels.avatar")} isRequired error={errorOf("image")}>
          <FaceBox image={values.image} isUploading={isUploading} onPress={onPick} />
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
                  onChoose={() => onChange({ gender: genders[gender] })}
                />
              ))}
            </View>
          </FormField>
        </View>
      </View>
      <DialogFooter
        buttons={[
          { label: t("common.cancel"), color: colors.body, onPress: onCancel },
          { label: t("common.confirm"), color: colors.stopText, isMain: true, onPress: submit },
        ]}
      />
    </>
  );
}

const useStyles = designStyles({
  body: { flex: 1, flexDirection: "row", gap: 32, paddingTop: 44, paddingBottom: 28, paddingHorizontal: 32 },
  column: { flex: 1 },
  fields: { gap: 24 },
  radios: { height: 36, flexDirection: "row", alignItems: "center", gap: 48 },
});

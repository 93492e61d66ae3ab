import ChevronDown from "lucide-react-native/icons/chevron-down";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { FieldError, FieldLabel, useFieldStyles } from "./fields";
import { type Option, OptionList } from "./OptionList";

type OptionFieldProps = {
  label?: string;
  isRequired?: boolean;
  options: readonly Option[];
  value: string;
  onChange: (value: string) => void;
  isOpen: boolean;
  onToggle: () => void;
  /** Stands behind every text. */
  unit?: string;
  /** Stands for what is empty; and for what no option has, if that is not to be shown. */
  placeholder?: string;
  hidesUnknown?: boolean;
  error?: string;
  /** The list moves what follows down, instead of lying over it. */
  isPushing?: boolean;
};

export function OptionField(props: OptionFieldProps) {
  const { label, isRequired, options, value, onChange, isOpen, onToggle, unit = "", placeholder, error } = props;
  const styles = { ...useFieldStyles(), ...useStyles() };
  const { t } = useTranslation();
  const textOf = ({ value: text, labelKey }: Option) => (labelKey ? t(labelKey) : text + unit);
  const known = options.find((option) => option.value === value);
  const isShown = !!value && (!!known || !props.hidesUnknown);
  return (
    <View style={[styles.field, isOpen && styles.raised]}>
      {!!label && <FieldLabel isRequired={isRequired}>{label}</FieldLabel>}
      <Touchable
        style={[styles.box, isOpen && styles.open, !!error && styles.wrong]}
        aria-label={label}
        aria-expanded={isOpen}
        onPress={onToggle}
      >
        <Text style={[styles.value, !isShown && styles.hint]} numberOfLines={1}>
          {isShown ? textOf(known ?? { value }) : placeholder}
        </Text>
        <View style={isOpen && styles.turned}>
          <Icon of={ChevronDown} size={24} color={colors.muted} />
        </View>
      </Touchable>
      <FieldError>{error}</FieldError>
      {isOpen && (
        <OptionList
          {...{ options, value, onChange, unit }}
          style={!props.isPushing && (label ? styles.belowLabel : styles.below)}
        />
      )}
    </View>
  );
}

const useStyles = designStyles({
  raised: { zIndex: 10 },
  open: { borderColor: colors.muted },
  turned: { transform: [{ rotate: "180deg" }] },
  below: { position: "absolute", left: 0, right: 0, top: 60 },
  belowLabel: { position: "absolute", left: 0, right: 0, top: 94 },
});

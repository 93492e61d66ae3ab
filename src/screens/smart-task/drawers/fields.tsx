import type { ReactNode } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Select, type SelectProps } from "@/core/overlays/Select";
import { fieldRow } from "@/core/views/controls/fieldRow";
import { type TextKey, useTranslation } from "@/texts";

import { translateWord } from "../canvas/words";

export type FieldsProps<Config> = {
  config: Config;
  change: (changed: Partial<Config>) => void;
  /** True after an attempt to save incomplete settings. The fields then show what is missing. */
  isTried: boolean;
};

/** The fields of a row have the same width. */
export const Row = ({ children }: { children: ReactNode }) => <View style={useStyles().row}>{children}</View>;

type FieldProps = { label?: TextKey; isRequired?: boolean; error?: TextKey | false; children: ReactNode };

export function Field({ label, isRequired = false, error, children }: FieldProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.field}>
      {label && (
        <Text style={styles.label}>
          {isRequired && <Text style={styles.star}>* </Text>}
          {t(label)}
        </Text>
      )}
      {children}
      {!!error && (
        <Text style={styles.error} role="alert">
          {t(error)}
        </Text>
      )}
    </View>
  );
}

type WordSelectProps<Config> = FieldsProps<Config> &
  Pick<SelectProps, "label" | "placeholder" | "style" | "children"> & {
    /** The key of the setting in `config`. */
    name: keyof Config;
    /** The options as stored, in Chinese. The first one is the default. */
    words: readonly string[];
  };

/** A value that is not among the options is shown as it is, or as the `placeholder` if there is one. */
export function WordSelect<Config>({ config, change, name, words, placeholder, ...select }: WordSelectProps<Config>) {
  const { t } = useTranslation();
  const value = String(config[name] ?? words[0]);
  return (
    <Select
      {...select}
      placeholder={placeholder}
      isSmall
      // With this height, all options are visible without scrolling.
      maxHeight={400}
      options={words.map((word) => ({ value: word, label: translateWord(t, word) }))}
      value={!placeholder || words.includes(value) ? value : ""}
      onChange={(word) => change({ [name]: word } as Partial<Config>)}
    />
  );
}

type ChoiceProps<Config> = Omit<WordSelectProps<Config>, "label"> & { label: TextKey; isRequired?: boolean };

export function Choice<Config>({ label, isRequired, ...select }: ChoiceProps<Config>) {
  const { t } = useTranslation();
  return (
    <Field label={label} isRequired={isRequired}>
      <WordSelect {...select} label={t(label)} />
    </Field>
  );
}

type CardChoiceProps<Config> = Omit<WordSelectProps<Config>, "label"> & { title: string; subtitle?: string };

export const CardChoice = <Config,>({ title, subtitle, children, ...select }: CardChoiceProps<Config>) => (
  <WordSelect {...select} style={useCardStyle()} label={title}>
    <CardTitle title={title} subtitle={subtitle} />
    {children}
  </WordSelect>
);

export const toggled = <Item,>(items: Item[], item: Item) =>
  items.includes(item) ? items.filter((other) => other !== item) : [...items, item];

export const Note = ({ children }: { children: string }) => <Text style={useStyles().note}>{children}</Text>;

export function CardTitle({ title, subtitle }: { title: string; subtitle?: string }) {
  const styles = useStyles();
  return (
    <View style={styles.about}>
      <Text style={styles.title}>{title}</Text>
      {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
    </View>
  );
}

export const useCardStyle = () => useStyles().card;

const useStyles = designStyles({
  row: { flexDirection: "row", gap: 16 },
  field: { flex: 1 },
  label: { marginBottom: 8, fontSize: 18, lineHeight: 26, color: colors.muted },
  star: { color: colors.stop },
  error: { marginTop: 4, fontSize: 16, lineHeight: 24, color: colors.stopText },
  note: { marginTop: 8, fontSize: 18, lineHeight: 26, color: colors.body },
  card: { ...fieldRow, height: 98 },
  about: { flex: 1, gap: 4 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  subtitle: { fontSize: 16, lineHeight: 24, color: colors.body },
});

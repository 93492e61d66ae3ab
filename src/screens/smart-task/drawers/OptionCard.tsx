import ChevronDown from "lucide-react-native/icons/chevron-down";
import { type ReactNode } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

import { useFieldStyles } from "./fields";
import { type Option, OptionList } from "./OptionList";

type OptionCardProps = {
  title: string;
  subtitle?: string;
  options: readonly Option[];
  value: string;
  onChange: (value: string) => void;
  isOpen: boolean;
  onToggle: () => void;
  /** The list lies over what is above, where there is no room below. */
  opensUp?: boolean;
  /** Before the mark that unfolds the list. */
  children?: ReactNode;
};

/** A choice with more to say than a field; its list moves what follows down. */
export function OptionCard({ title, subtitle, isOpen, onToggle, opensUp = false, children, ...list }: OptionCardProps) {
  const styles = { ...useFieldStyles(), ...useStyles() };
  return (
    <View>
      <Touchable style={[styles.card, isOpen && styles.open]} aria-expanded={isOpen} onPress={onToggle}>
        <View style={styles.about}>
          <Text style={styles.title}>{title}</Text>
          {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
        </View>
        {children}
        <View style={isOpen !== opensUp && styles.turned}>
          <Icon of={ChevronDown} size={24} color={colors.muted} />
        </View>
      </Touchable>
      {isOpen && <OptionList {...list} style={opensUp && styles.above} />}
    </View>
  );
}

const useStyles = designStyles({
  open: { borderColor: colors.muted },
  turned: { transform: [{ rotate: "180deg" }] },
  above: { position: "absolute", left: 0, right: 0, bottom: 102 },
});

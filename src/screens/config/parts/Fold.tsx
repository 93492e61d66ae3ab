import ChevronDown from "lucide-react-native/icons/chevron-down";
import ChevronUp from "lucide-react-native/icons/chevron-up";

import { colors } from "@/core/design/colors";
import { LinkButton } from "@/core/views/controls/LinkButton";

type FoldProps = { label: string; isOpen: boolean; onPress: () => void };

/** Shows or hides what stands below. */
export const Fold = ({ isOpen, ...button }: FoldProps) => (
  <LinkButton {...button} color={colors.body} endIcon={isOpen ? ChevronUp : ChevronDown} aria-expanded={isOpen} />
);

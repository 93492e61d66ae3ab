import ChevronDown from "lucide-react-native/icons/chevron-down";
import ChevronUp from "lucide-react-native/icons/chevron-up";

import { colors } from "@/core/design/colors";
import { LinkButton } from "@/core/views/controls/LinkButton";

type FoldProps = { label: string; isOpen: boolean; onPress: () => void };

/** A button that shows or hides the content below it. */
export const Fold = ({ isOpen, ...button }: FoldProps) => (
  <LinkButton {...button} color={colors.body} endIcon={isOpen ? ChevronUp : ChevronDown} aria-expanded={isOpen} />
);

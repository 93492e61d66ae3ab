import ChevronDown from "lucide-react-native/icons/chevron-down";
import ChevronUp from "lucide-react-native/icons/chevron-up";

import { colors } from "@/core/design/colors";
import { LinkButton } from "@/core/views/controls/LinkButton";

type FoldButtonProps = { label: string; isOpen: boolean; onPress: () => void };

/** A button that shows or hides the content below it. */
export const FoldButton = ({ isOpen, ...button }: FoldButtonProps) => (
  <LinkButton {...button} color={colors.body} endIcon={isOpen ? ChevronUp : ChevronDown} aria-expanded={isOpen} />
);

import type { StyleProp, ViewStyle } from "react-native";

import { EmptyState } from "@/core/views/waiting/EmptyState";
import { useTranslation } from "@/texts";

type NoWorksProps = {
  /** The list could not be loaded, which is not the same as an empty one. */
  hasFailed?: boolean;
  onRetry?: () => void;
  /** The text if the list is empty. */
  title?: string;
  /** The text colour. Only needed on lighter backgrounds. */
  color?: string;
  style?: StyleProp<ViewStyle>;
};

/** Shown in place of a list of works that is empty or could not be loaded. */
export function NoWorks({ hasFailed = false, onRetry, title, ...place }: NoWorksProps) {
  const { t } = useTranslation();
  return <EmptyState {...place} {...(hasFailed ? { title: t("common.worksLoadFailed"), onRetry } : { title })} />;
}

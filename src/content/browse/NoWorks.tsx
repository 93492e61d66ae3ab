import type { StyleProp, ViewStyle } from "react-native";

import { EmptyState } from "@/core/views/waiting/EmptyState";
import { useTranslation } from "@/texts";

type NoWorksProps = {
  /** True if the list could not be loaded. An error message then replaces `title`. */
  hasFailed?: boolean;
  onRetry?: () => void;
  /** The text for a list that has loaded, but is empty. */
  title?: string;
  /** The text colour. Only needed on lighter backgrounds. */
  color?: string;
  style?: StyleProp<ViewStyle>;
};

/** The message in place of a list of works that is empty or could not be loaded. */
export function NoWorks({ hasFailed = false, onRetry, title, ...place }: NoWorksProps) {
  const { t } = useTranslation();
  return <EmptyState {...place} {...(hasFailed ? { title: t("common.worksLoadFailed"), onRetry } : { title })} />;
}

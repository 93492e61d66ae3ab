import type { StyleProp, ViewStyle } from "react-native";

import { EmptyState } from "@/core/views/waiting/EmptyState";
import { useTranslation } from "@/texts";

type NoWorksProps = {
  /** The list could not be loaded, which is not the same as an empty one. */
  hasFailed?: boolean;
  onRetry?: () => void;
  /** Of an empty list. */
  title?: string;
  /** For lighter grounds. */
  color?: string;
  style?: StyleProp<ViewStyle>;
};

/** Stands in for a list of works without any. */
export function NoWorks({ hasFailed = false, onRetry, title, ...place }: NoWorksProps) {
  const { t } = useTranslation();
  return <EmptyState {...place} {...(hasFailed ? { title: t("common.worksLoadFailed"), onRetry } : { title })} />;
}

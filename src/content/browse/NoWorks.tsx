import type { StyleProp, ViewStyle } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { Pill } from "@/core/views/controls/Pill";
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
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <EmptyState {...place} title={hasFailed ? t("common.worksLoadFailed") : title}>
      {hasFailed && onRetry && <Pill style={styles.retry} label={t("common.retry")} onPress={onRetry} />}
    </EmptyState>
  );
}

const useStyles = designStyles({ retry: { marginTop: 16 } });

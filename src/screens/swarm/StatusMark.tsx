import Check from "lucide-react-native/icons/check";
import X from "lucide-react-native/icons/x";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";

type StatusMarkProps = { status: "busy" | "done" | "failed"; isLarge?: boolean };

/** A spinner, a check mark or a cross. */
export function StatusMark({ status, isLarge = false }: StatusMarkProps) {
  const styles = useStyles();
  if (status === "busy") return <LoadingImage style={styles.spinner} />;
  return (
    <View style={[styles.mark, isLarge && styles.large, status === "failed" && styles.failed]}>
      <Icon of={status === "done" ? Check : X} size={isLarge ? 64 : 16} />
    </View>
  );
}

const useStyles = designStyles({
  spinner: { square: 28 },
  mark: { ...centered, square: 28, borderRadius: 14, backgroundColor: colors.goFilled },
  large: { square: 128, borderRadius: 64 },
  failed: { backgroundColor: colors.stop },
});

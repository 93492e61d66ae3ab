import { designStyles } from "@/core/design/designStyles";
import { LoadingState } from "@/core/views/waiting/LoadingState";

import { VISION_FEATURES, useVision } from "./useVision";
import { VisionCard } from "./VisionCard";

/** The features that use the robot's camera. */
export function VisionPanel() {
  const styles = useStyles();
  const vision = useVision();
  if (vision.isLoading) return <LoadingState style={styles.loading} />;
  return VISION_FEATURES.map((feature) => <VisionCard key={feature} feature={feature} {...vision} />);
}

const useStyles = designStyles({ loading: { minHeight: 600 } });

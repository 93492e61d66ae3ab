import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Overlay } from "@/core/overlays/Overlay";
import { EmergencyStopSlider } from "@/robot-controls/stop/EmergencyStopSlider";
import { cornerStop } from "@/robot-controls/stop/StopSlider";

import { RobotCalibrationContent } from "./RobotCalibrationContent";

type RobotCalibrationProps = {
  /** Fills the screen while it is `visible`, instead of standing where it is placed. */
  useModal?: boolean;
  visible?: boolean;
  /** Called with false when it asks to be closed. */
  onVisibleChange?: (isVisible: boolean) => void;
};

/** Has the robot take the zero positions of its joints anew. */
export function RobotCalibration({ useModal = false, visible = false, onVisibleChange }: RobotCalibrationProps) {
  const styles = useStyles();
  if (!useModal) return <RobotCalibrationContent />;
  const close = () => onVisibleChange?.(false);
  return (
    <Overlay isOpen={visible} onClose={close} closesBeside={false} isFull>
      <View style={styles.ground}>
        <View style={styles.content}>
          <RobotCalibrationContent onClose={close} />
        </View>
        <EmergencyStopSlider style={styles.stop} size={cornerStop} />
      </View>
    </Overlay>
  );
}

const useStyles = designStyles({
  ground: { flex: 1, backgroundColor: colors.ground },
  content: { alignSelf: "center", width: 900, marginTop: 90 },
  stop: { position: "absolute", right: 24, top: 24 },
});

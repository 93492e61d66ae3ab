import { type StyleProp, View, type ViewStyle } from "react-native";

import { designStyles, bordered } from "@/core/design/designStyles";

import { FullScreenModal } from "./FullScreenModal";
import { MapAreaContent, type Markers } from "./MapAreaContent";
import { type Controls, CONTROLS_SPACE, OperationControls } from "./OperationControls";
import { useRobotMap } from "./useRobotMap";

type MapAreaProps = Markers & {
  /** The map's name on the robot. */
  mapId: string;
  /** If given, the point that is being placed can be moved and rotated. */
  controls?: Controls;
  style?: StyleProp<ViewStyle>;
};

/** One of the robot's maps with its markers. A button shows the map on the whole screen. */
export function MapArea({ mapId, controls, style, ...markers }: MapAreaProps) {
  const styles = useStyles();
  const map = useRobotMap(mapId);
  const copy = (
    <>
      <MapAreaContent map={map} {...markers} covered={controls && styles.covered} />
      {controls && <OperationControls {...controls} />}
    </>
  );
  return (
    <View style={[styles.frame, style]}>
      {copy}
      <FullScreenModal>{copy}</FullScreenModal>
    </View>
  );
}

const useStyles = designStyles({
  covered: { height: CONTROLS_SPACE },
  frame: { ...bordered, borderRadius: 16, overflow: "hidden", backgroundColor: "#1B1F27" },
});

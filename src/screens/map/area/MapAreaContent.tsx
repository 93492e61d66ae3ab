import { LinearGradient } from "expo-linear-gradient";
import { useRef, useState } from "react";
import {
  type GestureResponderEvent,
  Image,
  Pressable,
  ScrollView,
  StyleSheet,
  View,
  type ViewStyle,
} from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

import type { Pose } from "../tasks/robotTask";
import { convertScreenToWorld, convertThetaToAngle, convertWorldToScreen, type WorldPoint } from "./coordinates";
import { MapPaper } from "./MapPaper";
import { MapPoint } from "./MapPoint";
import { useScrollIntoView } from "./useScrollIntoView";
import type { RobotMapData } from "./useRobotMap";

export type Markers = {
  /** The guide points. `label` is the number on the marker. A point without a place is not drawn. */
  defaultPoints?: { place?: Pose; label: string }[];
  /** The point that is being placed, in metres. */
  selectedPoint?: { x: number; y: number };
  /** The heading of the selected point, in degrees clockwise from the top of the map. */
  angle?: number;
  /** Where the robot is. A screen that shows the robot sets this property even while the position is undefined. */
  currentPosition?: Pose;
  /** Called with the place in the world that was tapped. */
  onMapPress?: (point: WorldPoint) => void;
};

type MapAreaContentProps = Markers & {
  map?: RobotMapData;
  /** The size of the controls that cover the lower end of the map. The map can be scrolled until they cover nothing. */
  covered?: ViewStyle;
};

/** Draws a map as wide as the available space. A taller map can be scrolled, a shorter one is centred. */
export function MapAreaContent({ map, covered, ...markers }: MapAreaContentProps) {
  const { defaultPoints = [], selectedPoint, angle = 0, currentPosition, onMapPress } = markers;
  const styles = useStyles();
  const [width, setWidth] = useState(0);
  const [height, setHeight] = useState(0);
  /** In a browser, only the start of a press contains its position. */
  const pressed = useRef({ x: 0, y: 0 });
  const scale = map ? width / map.imageWidth : 0;
  /** Only set if the scale is known: otherwise, nothing can be placed on the map. */
  const grid = map && scale > 0 && map.resolution > 0 ? map : undefined;
  const frame = map && { aspectRatio: map.imageWidth / map.imageHeight };
  const isLonger = !!map && map.imageHeight * scale > height + 1;

  const placeOf = (point?: { x: number; y: number }) =>
    grid && point && convertWorldToScreen(point.x, point.y, grid, scale);
  const begin = ({ nativeEvent: { locationX: x, locationY: y } }: GestureResponderEvent) => {
    pressed.current = { x, y };
  };
  const press = () => {
    const { x, y } = pressed.current;
    if (grid) onMapPress?.(convertScreenToWorld(x, y, grid, scale));
  };
  const selected = placeOf(selectedPoint);
  const robot = { place: currentPosition, color: colors.place, isLive: true };
  /** A long map scrolls to the point that is being placed, to the robot, or to the first guide point. */
  const followed = selected ?? placeOf("currentPosition" in markers ? currentPosition : defaultPoints[0]?.place);
  const scrolling = useScrollIntoView(isLonger ? followed?.y : undefined, height);
  return (
    <>
      <ScrollView
        {...scrolling}
        showsVerticalScrollIndicator={false}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      >
        <View
          style={[styles.background, { minHeight: height }]}
          onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        >
          <MapPaper>
            {map && <Image style={[styles.frame, frame]} source={{ uri: map.pngUrl }} resizeMode="stretch" />}
          </MapPaper>
          {map && (
            <Pressable style={[styles.frame, frame]} accessible={false} tabIndex={-1} onPressIn={begin} onPress={press}>
              {/* A tap on a marker counts as a tap on the map below it. */}
              <View style={styles.markers} pointerEvents="none">
                {selected && <MapPoint position={selected} rotate={angle} />}
                {[...defaultPoints, robot].map(({ place, ...look }, i) => {
                  const position = placeOf(place);
                  if (!place || !position) return null;
                  return <MapPoint key={i} position={position} rotate={convertThetaToAngle(place.theta)} {...look} />;
                })}
              </View>
            </Pressable>
          )}
        </View>
        <View style={covered} />
      </ScrollView>
      {isLonger && (
        <View style={styles.more} pointerEvents="none">
          <LinearGradient style={StyleSheet.absoluteFill} colors={["#1B1F2700", "#1B1F27"]} />
        </View>
      )}
    </>
  );
}

const useStyles = designStyles({
  background: { justifyContent: "center" },
  frame: { width: "100%" },
  // This shade at the lower edge shows that the map continues below.
  more: { position: "absolute", left: 0, right: 0, bottom: 0, height: 32 },
  markers: { position: "absolute", left: 0, top: 0, right: 0, bottom: 0 },
});

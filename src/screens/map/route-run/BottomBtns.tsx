import PauseMark from "lucide-react-native/icons/pause";
import PlayMark from "lucide-react-native/icons/play";
import StopMark from "lucide-react-native/icons/square";
import type { ComponentType } from "react";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import type { Drawing } from "@/core/views/Icon";
import { AboveOverlays } from "@/robot-controls/stop/AboveOverlays";
import { useTranslation } from "@/texts";

import { MapButton } from "../MapButton";

type BottomBtnsProps = {
  showStart?: boolean;
  showPause?: boolean;
  showResume?: boolean;
  showStop?: boolean;
  onStart: () => void;
  onPause: () => void;
  onResume: () => void;
  onStop: () => void;
};

const filled = (Mark: ComponentType<object>): Drawing =>
  function Filled(props) {
    return <Mark {...props} {...{ fill: props.color }} />;
  };
const play = filled(PlayMark);
const looks = {
  start: { icon: play, place: "last", movesRobot: true },
  resume: { icon: play, place: "first", movesRobot: true },
  pause: { icon: filled(PauseMark), place: "first", stopsRobot: true },
  stop: { icon: filled(StopMark), place: "last", stopsRobot: true, color: colors.stop },
} as const;

/**
 * Nothing can cover the buttons that stop the robot, and they always react at once. The buttons that make the robot
 * walk appear at the same place, so these ignore presses for a moment.
 */
export function BottomBtns({
  showStart = true,
  showPause = false,
  showResume = false,
  showStop = false,
  ...on
}: BottomBtnsProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const button = (name: keyof typeof looks, onPress: () => void) => {
    const { place, ...look } = looks[name];
    return <MapButton {...look} style={styles[place]} label={t(`map.routeRun.bottomBtns.${name}`)} onPress={onPress} />;
  };
  return (
    <>
      {showStart && button("start", on.onStart)}
      {showResume && button("resume", on.onResume)}
      {(showPause || showStop) && (
        <AboveOverlays>
          {showPause && button("pause", on.onPause)}
          {showStop && button("stop", on.onStop)}
        </AboveOverlays>
      )}
    </>
  );
}

const useStyles = designStyles({
  first: { position: "absolute", right: 224, top: 714 },
  last: { position: "absolute", right: 24, top: 714 },
});

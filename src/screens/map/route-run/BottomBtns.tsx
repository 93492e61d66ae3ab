import PauseMark from "lucide-react-native/icons/pause";
import PlayMark from "lucide-react-native/icons/play";
import StopMark from "lucide-react-native/icons/square";
import type { ComponentType } from "react";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import type { Drawing } from "@/core/views/Icon";
import { OnTop } from "@/robot-controls/stop/OnTop";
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

/** Small marks of a player stand out when they are filled. */
const filled = (Mark: ComponentType<object>): Drawing =>
  function Filled(props) {
    return <Mark {...props} {...{ fill: props.color }} />;
  };
const icons = { start: filled(PlayMark), pause: filled(PauseMark), stop: filled(StopMark) };

/**
 * At the lower right. What stops the robot lies above everything that may open, and counts at once; what sets it off
 * comes up in its place, and waits until it was seen.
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
  const text = (name: "start" | "pause" | "resume" | "stop") => t(`map.routeRun.bottomBtns.${name}`);
  return (
    <>
      {showStart && (
        <View style={styles.last}>
          <MapButton icon={icons.start} label={text("start")} setsMoving onPress={on.onStart} />
        </View>
      )}
      {showResume && (
        <View style={styles.first}>
          <MapButton icon={icons.start} label={text("resume")} setsMoving onPress={on.onResume} />
        </View>
      )}
      {(showPause || showStop) && (
        <OnTop>
          {showPause && (
            <View style={styles.first}>
              <MapButton icon={icons.pause} label={text("pause")} isStop onPress={on.onPause} />
            </View>
          )}
          {showStop && (
            <View style={styles.last}>
              <MapButton icon={icons.stop} color={colors.stop} label={text("stop")} isStop onPress={on.onStop} />
            </View>
          )}
        </OnTop>
      )}
    </>
  );
}

const useStyles = designStyles({
  first: { position: "absolute", right: 224, top: 714 },
  last: { position: "absolute", right: 24, top: 714 },
});

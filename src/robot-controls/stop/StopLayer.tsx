import { Fragment, useState } from "react";

import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Stop } from "@/core/views/icons/drawnIcons";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { SlideToConfirm } from "./SlideToConfirm";
import { stopRobot } from "./stopRobot";
import { type StopInSight, useStopsInSight } from "./stopsInSight";
import { cornerStop } from "./StopSlider";
import { useCanStop } from "./useCanStop";

const ownStop: StopInSight = {
  size: cornerStop,
  mark: <Icon of={Stop} size={28} color="#FFFFFF" />,
  onConfirm: stopRobot,
};

/** Lies over the whole app, dialogs included, and keeps what stops the robot in reach. */
export function StopLayer() {
  const onTop = useStopsInSight((sight) => sight.onTop);
  return (
    <>
      {Object.entries(onTop).map(([id, buttons]) => (
        <Fragment key={id}>{buttons}</Fragment>
      ))}
      <EmergencyStop />
    </>
  );
}

/**
 * The screen's own stop where a dialog lies over that, and one in the corner where the screen has none while the app
 * moves the robot.
 */
function EmergencyStop() {
  const styles = useStyles();
  const { t } = useTranslation();
  const needed = useNeededStop();
  /** It must not vanish under the finger. */
  const [held, setHeld] = useState<StopInSight>();
  const stop = held ?? needed;
  if (!stop) return null;
  return (
    <SlideToConfirm
      size={stop.size}
      style={stop.place ? { position: "absolute", ...stop.place } : styles.corner}
      isStop
      label={t("common.components.emergencyStopSlider.slideToStop")}
      onConfirm={stop.onConfirm}
      onHold={(isHeld) => setHeld(isHeld ? stop : undefined)}
    >
      {stop.mark}
    </SlideToConfirm>
  );
}

function useNeededStop() {
  const { stops, movements } = useStopsInSight();
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const canStop = useCanStop();
  const inSight = Object.values(stops);
  if (inSight.length > 0) return inSight.find(({ place }) => place);
  return movements > 0 && isConnected && canStop ? ownStop : undefined;
}

const useStyles = designStyles({ corner: { position: "absolute", right: 24, top: 24 } });

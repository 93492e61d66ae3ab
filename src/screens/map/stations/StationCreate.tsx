import { useState } from "react";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { goBack } from "@/core/goBack";
import { showTip } from "@/core/overlays/lowerEdgeStore";
import { Screen } from "@/core/views/Screen";
import { useWebSocket } from "@/robot-link";
import { UnreadableFrame } from "@/robot-link/readMessage";
import { i18n, useTranslation } from "@/texts";

import { MapArea } from "../area/MapArea";
import { MapButton } from "../MapButton";
import { useMapParams } from "../mapRoutes";
import { stationTask, type StationFormValues } from "../tasks/robotTask";
import { useSaveTask } from "../tasks/useSaveTask";
import { InfoModal } from "./InfoModal";
import { TipsArea } from "./TipsArea";
import { useStation } from "./useStation";

/** Places a guide point on the map, turns it, and says what the robot does there. */
export function StationCreate() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { type, id, mapId } = useMapParams();
  const { station, isReading, controls, place, keepValues } = useStation(type, id);
  const [isFormOpen, setIsFormOpen] = useState(false);
  const isEditable = type !== "view";
  /** For a tap on the map. */
  const isWaiting = isEditable && !station?.point;

  const { save, question, isSaving } = useSaveTask<StationFormValues>({
    mapId,
    own: type === "edit" ? { name: id, kind: "waypoint" } : undefined,
    build: (_, values) => station?.point && stationTask(values, station.point, station.angle, station.motion),
    onSaved(isThere) {
      showTip(i18n.t("map.stationCreate.addSuccess"));
      if (isThere) goBack();
    },
    onFailed: () => showTip(i18n.t("map.stationCreate.addFailed")),
  });
  const submit = (values: StationFormValues) => {
    keepValues(values);
    save(values);
  };
  useWebSocket({
    onError: (error) =>
      (isReading || isSaving) &&
      error instanceof UnreadableFrame &&
      showTip(i18n.t("map.stationCreate.parseMessageFailed")),
  });
  return (
    <Screen title={t("map.stationCreate.stationList")}>
      <TipsArea />
      <MapArea
        style={styles.map}
        mapId={mapId}
        selectedPoint={station?.point}
        angle={controls.angle}
        controls={isEditable ? controls : undefined}
        onMapPress={isEditable ? ({ word_x, word_y }) => place(word_x, word_y) : undefined}
      />
      <View style={styles.buttons}>
        {isEditable && <MapButton label={t("common.cancel")} color={colors.body} onPress={goBack} />}
        <MapButton
          isRed={!isWaiting}
          label={t(isEditable ? "common.confirm" : "common.view")}
          disabled={isWaiting}
          isBusy={isSaving}
          onPress={() => setIsFormOpen(true)}
        />
      </View>
      <InfoModal
        isOpen={isFormOpen}
        type={type}
        initialData={station?.values}
        onConfirm={submit}
        onClose={() => setIsFormOpen(false)}
      />
      {question}
    </Screen>
  );
}

const useStyles = designStyles({
  map: at(24, 124, 1232, 560),
  buttons: { ...at(0, 716, 1280, 60), flexDirection: "row", justifyContent: "center", gap: 20 },
});

import Pointer from "lucide-react-native/icons/pointer";
import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { goBack } from "@/core/goBack";
import { showTip } from "@/core/overlays/showTip";
import { Icon } from "@/core/views/Icon";
import { Screen } from "@/core/views/Screen";
import { i18n, useTranslation } from "@/texts";

import { MapArea } from "../area/MapArea";
import { MapButton } from "../MapButton";
import { useMapParams } from "../mapRoutes";
import { stationTask, type StationFormValues } from "../tasks/robotTask";
import { useSaveTask } from "../tasks/useSaveTask";
import { useUnreadableReplyTip } from "../useUnreadableReplyTip";
import { InfoModal } from "./InfoModal";
import { useStation } from "./useStation";

/** Places a guide point on the map, rotates it, and sets what the robot does there. */
export function StationCreate() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { type, id, mapId } = useMapParams();
  const { station, isReading, controls, place, keepValues } = useStation(type, id);
  const [isFormOpen, setIsFormOpen] = useState(false);
  const isEditable = type !== "view";
  /** Waits for the robot's answer, or for a tap on the map. */
  const isWaiting = !station || (isEditable && !station.point);

  const { save, confirmDialog, isSaving } = useSaveTask<StationFormValues>({
    mapId,
    own: id,
    build: (_, values) => station?.point && stationTask(values, station.point, station.angle),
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
  useUnreadableReplyTip(isReading || isSaving, "map.stationCreate.parseMessageFailed");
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
      {isFormOpen && (
        <InfoModal type={type} initialData={station?.values} onConfirm={submit} onClose={() => setIsFormOpen(false)} />
      )}
      {confirmDialog}
    </Screen>
  );
}

/** How to set a guide point. */
function TipsArea() {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.tips}>
      <Text style={styles.number}>1.</Text>
      <Text style={styles.tip}>{t("map.stationCreate.stepClick")}</Text>
      <Icon of={Pointer} size={24} />
      <Text style={[styles.number, styles.second]}>2.</Text>
      <Text style={styles.tip}>{t("map.stationCreate.stepAdjust")}</Text>
    </View>
  );
}

const useStyles = designStyles({
  tips: { ...inRow, ...at(24, 84, 1232, 24), gap: 8 },
  number: { fontSize: 16, lineHeight: 24, fontWeight: "600", color: colors.stop },
  second: { marginLeft: 32 },
  tip: { fontSize: 16, lineHeight: 24, color: colors.body },
  map: at(24, 124, 1232, 560),
  buttons: { ...at(0, 716, 1280, 60), flexDirection: "row", justifyContent: "center", gap: 20 },
});

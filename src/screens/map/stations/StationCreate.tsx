import Pointer from "lucide-react-native/icons/pointer";
import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { useFlow } from "@/core/flow";
import { goBack } from "@/core/goBack";
import { showTip } from "@/core/overlays/showTip";
import { Icon } from "@/core/views/Icon";
import { Screen } from "@/core/views/Screen";
import { robotApi } from "@/robot-link";
import { i18n, useTranslation } from "@/texts";

import { MAP_TIMEOUT_MS, requireMapSuccess } from "../answers";
import { MapArea } from "../area/MapArea";
import { MapButton } from "../MapButton";
import { useMapParams } from "../mapScreens";
import { stationTask, type StationFormValues } from "../tasks/robotTask";
import { useUnreadableReplyTip } from "../useUnreadableReplyTip";
import { InfoModal } from "./InfoModal";
import { useStation } from "./useStation";

/** Places a guide point on the map, rotates it, and sets what the robot does there. */
export function StationCreate() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { type, id, mapId } = useMapParams();
  const { point, angle, values, isReading, controls, place, keepValues } = useStation(type, id);
  const [isFormOpen, setIsFormOpen] = useState(false);
  const isEditable = type !== "view";
  const isReady = !!point && !isReading;

  const saving = useFlow(async (step, filled: StationFormValues) => {
    if (!point) return;
    keepValues(filled);
    try {
      await step(requireMapSuccess(robotApi.requestSaveTask(stationTask(filled, point, angle), MAP_TIMEOUT_MS)));
    } catch (error) {
      console.warn("[map] guide point not saved", error);
      return showTip(i18n.t("map.stationCreate.addFailed"));
    }
    showTip(i18n.t("map.stationCreate.addSuccess"));
    goBack();
  });
  useUnreadableReplyTip(isReading || saving.isRunning, "map.stationCreate.parseMessageFailed");
  return (
    <Screen title={t("map.stationCreate.stationList")}>
      <TipsArea />
      <MapArea
        style={styles.map}
        mapId={mapId}
        selectedPoint={point}
        angle={angle}
        controls={isEditable ? controls : undefined}
        onMapPress={isEditable ? ({ word_x, word_y }) => place(word_x, word_y) : undefined}
      />
      <View style={styles.buttons}>
        {isEditable && <MapButton label={t("common.cancel")} color={colors.body} onPress={goBack} />}
        <MapButton
          isRed={isReady}
          label={t(isEditable ? "common.confirm" : "common.view")}
          disabled={!isReady}
          isBusy={saving.isRunning}
          onPress={() => setIsFormOpen(true)}
        />
      </View>
      {isFormOpen && (
        <InfoModal type={type} initialData={values} onConfirm={saving.run} onClose={() => setIsFormOpen(false)} />
      )}
    </Screen>
  );
}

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

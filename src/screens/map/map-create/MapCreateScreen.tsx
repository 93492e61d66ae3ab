import { router, useIsFocused } from "expo-router";
import { useState } from "react";
import { View } from "react-native";

import { at, designStyles } from "@/core/design/designStyles";
import { type Step, useFlow } from "@/core/flow";
import { plainText } from "@/core/fromOutside";
import { goBack } from "@/core/goBack";
import { InputDialog } from "@/core/overlays/InputDialog";
import { showTip } from "@/core/overlays/showTip";
import { Screen } from "@/core/views/Screen";
import { robotApi } from "@/robot-link";
import { MAPPING } from "@/robot-link/robotApi";
import { i18n, useTranslation } from "@/texts";

import { MAP_TIMEOUT_MS, requireMapSuccess, showError } from "../answers";
import { unloadMap } from "../loadMap";
import { MapButton } from "../MapButton";
import { useUnreadableReplyTip } from "../useUnreadableReplyTip";
import { LiveMap } from "./LiveMap";

/** Makes the robot create a map of its surroundings, and saves it under a name. */
export function MapCreateScreen() {
  const styles = useStyles();
  const { t } = useTranslation();
  const isFocused = useIsFocused();
  const [isMapping, setIsMapping] = useState(false);
  const [isNaming, setIsNaming] = useState(false);
  const [name, setName] = useState("");
  const [job, setJob] = useState<"start" | "save" | "end">();
  const { run } = useFlow(async (step, next: typeof job, work: (step: Step) => Promise<void>) => {
    setJob(next);
    step.atEnd(() => setJob(undefined));
    await step(work(step).catch(showError));
  });
  useUnreadableReplyTip(isFocused, "map.mapCreate.parseMessageFailed");

  const start = () =>
    run("start", async (step) => {
      // The result of this reply does not matter: only a loaded map prevents the robot from mapping.
      const { data } = await step(robotApi.boundTo(step).requestSystemStatus(MAP_TIMEOUT_MS));
      // The robot continues a map whose screen was left. The user can then save or discard it.
      if (data.process_status === MAPPING) return setIsMapping(true);
      if (plainText(data.loaded_map_name)) await step(unloadMap(step));
      await step(requireMapSuccess(robotApi.boundTo(step).requestStartMapping(MAP_TIMEOUT_MS)));
      setIsMapping(true);
      showTip(i18n.t("map.mapCreate.startMapping"));
    });
  const save = (typed: string) => {
    setName(typed);
    setIsNaming(false);
    run("save", async (step) => {
      await step(requireMapSuccess(robotApi.boundTo(step).requestSaveMap(typed, MAP_TIMEOUT_MS)));
      showTip(i18n.t("map.mapCreate.saveMapSuccess"));
      setName("");
      setIsMapping(false);
      router.push("/(tour)/config");
    });
  };
  const cancel = () => {
    setName("");
    if (!isMapping) return goBack();
    run("end", async (step) => {
      await step(requireMapSuccess(robotApi.boundTo(step).requestStopMapping(MAP_TIMEOUT_MS)).catch(showError));
      goBack();
    });
  };
  return (
    <Screen>
      {/* The picture is updated only while the user sees it. */}
      <LiveMap isGrowing={isMapping && isFocused} />
      <View style={styles.buttons}>
        <MapButton
          style={styles.button}
          label={t("common.cancel")}
          // A map that is being saved must not be discarded.
          disabled={job === "save"}
          isBusy={job === "end"}
          onPress={cancel}
        />
        <MapButton
          style={styles.button}
          isRed
          label={t(isMapping ? "map.mapCreate.saveMap" : "map.mapCreate.createMap")}
          disabled={job === "end"}
          isBusy={job === "start" || job === "save"}
          onPress={isMapping ? () => setIsNaming(true) : start}
        />
      </View>
      <InputDialog isOpen={isNaming} initialValue={name} onClose={() => setIsNaming(false)} onSubmit={save} />
    </Screen>
  );
}

const useStyles = designStyles({
  buttons: { ...at(0, 700, 1280, 48), flexDirection: "row", justifyContent: "center", gap: 20 },
  button: { height: 48 },
});

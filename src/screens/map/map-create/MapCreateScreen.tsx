import { router, useIsFocused } from "expo-router";
import { useState } from "react";
import { View } from "react-native";

import { at, designStyles } from "@/core/design/designStyles";
import { type Step, useFlow } from "@/core/flow";
import { plainText } from "@/core/fromOutside";
import { goBack } from "@/core/goBack";
import { InputDialog } from "@/core/overlays/InputDialog";
import { showTip } from "@/core/overlays/lowerEdgeStore";
import { useConfirm } from "@/core/overlays/useConfirm";
import { Screen } from "@/core/views/Screen";
import { robotApi, robotNow } from "@/robot-link";
import { MAPPING } from "@/robot-link/robotApi";
import { useReading } from "@/robot-link/useReading";
import { i18n, useTranslation } from "@/texts";

import { Refusal, TIMEOUT_MS, requireSuccess, showError } from "../answers";
import { unloadMap } from "../loadMap";
import { MapButton } from "../MapButton";
import { useUnreadableReplyTip } from "../useUnreadableReplyTip";
import { LiveMap } from "./LiveMap";
import { claimMap, forgetOwnMap, mayBeginMapping, useOwnMap } from "./ownMap";

/** Makes the robot create a map of its surroundings, and saves it under a name. */
export function MapCreateScreen() {
  const styles = useStyles();
  const { t } = useTranslation();
  const isFocused = useIsFocused();
  const [isMapping, setIsMapping] = useState(false);
  const ownMap = useOwnMap(({ accid }) => accid);
  const { confirm, confirmDialog } = useConfirm();
  const [isNaming, setIsNaming] = useState(false);
  const [name, setName] = useState("");
  const [job, setJob] = useState<"start" | "save" | "end">();
  const { run } = useFlow(async (step, next: typeof job, work: (step: Step) => Promise<void>) => {
    setJob(next);
    step.atEnd(() => setJob(undefined));
    await step(work(step).catch(showError));
  });
  const isOwnMap = () => ownMap === robotNow().accid;
  const endMapping = () => {
    setIsMapping(false);
    forgetOwnMap(robotNow().accid);
  };
  useUnreadableReplyTip(isFocused, "map.mapCreate.parseMessageFailed");
  // Asks the robot whether it is mapping. The robot continues when the user leaves the screen or restarts the app, so
  // the map can still be saved. The mapping has ended if the map was saved or discarded, even if that answer was lost.
  useReading(
    async (step) => {
      const { data } = await step(robotApi.boundTo(step).requestSystemStatus());
      if (data.process_status === MAPPING) setIsMapping(true);
      else if (typeof data.process_status === "number" && !mayBeginMapping()) endMapping();
    },
    isFocused,
    ownMap,
  );

  const start = () =>
    run("start", async (step) => {
      // The result of this reply does not matter: only a loaded map prevents the robot from mapping.
      const { data } = await step(robotApi.boundTo(step).requestSystemStatus(TIMEOUT_MS));
      if (data.process_status === MAPPING) return setIsMapping(true);
      if (plainText(data.loaded_map_name)) await step(unloadMap(step, data, TIMEOUT_MS));
      const { accid } = robotNow();
      const claim = () => claimMap(accid);
      claim();
      const starting = requireSuccess(robotApi.boundTo(step).requestStartMapping(TIMEOUT_MS));
      // Without an answer, the robot may be mapping all the same. After a refusal, it is not. Until its answer, a poll may
      // have found that it was not mapping yet.
      starting.then(claim, (error) => error instanceof Refusal && forgetOwnMap(accid));
      await step(starting);
      setIsMapping(true);
      showTip(i18n.t("map.mapCreate.startMapping"));
    });
  const save = (typed: string) => {
    setName(typed);
    setIsNaming(false);
    run("save", async (step) => {
      await step(requireSuccess(robotApi.boundTo(step).requestSaveMap(typed, TIMEOUT_MS)));
      showTip(i18n.t("map.mapCreate.saveMapSuccess"));
      setName("");
      endMapping();
      router.push("/(tour)/config");
    });
  };
  const askToSave = async () => {
    const asking = { content: t("map.mapCreate.mappedElsewhere"), confirmText: t("common.confirm") };
    if (isOwnMap() || (await confirm(asking))) setIsNaming(true);
  };
  const cancel = () => {
    setName("");
    if (!isMapping || !isOwnMap()) return goBack();
    run("end", async (step) => {
      const ending = requireSuccess(robotApi.boundTo(step).requestStopMapping(TIMEOUT_MS));
      await step(ending.then(endMapping, showError));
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
          onPress={isMapping ? askToSave : start}
        />
      </View>
      {confirmDialog}
      <InputDialog isOpen={isNaming} initialValue={name} onClose={() => setIsNaming(false)} onSubmit={save} />
    </Screen>
  );
}

const useStyles = designStyles({
  buttons: { ...at(0, 700, 1280, 48), flexDirection: "row", justifyContent: "center", gap: 20 },
  button: { height: 48 },
});

import Plus from "lucide-react-native/icons/plus";
import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { useFlow } from "@/core/flow";
import { goBack } from "@/core/goBack";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { TextField } from "@/core/views/controls/TextField";
import { FadedRows } from "@/core/views/FadedRows";
import { Panel } from "@/core/views/Panel";
import { Screen } from "@/core/views/Screen";
import { robotApi } from "@/robot-link";
import { type TextKey, useTranslation } from "@/texts";

import { MAP_TIMEOUT_MS, requireMapSuccess } from "../answers";
import { MapArea } from "../area/MapArea";
import { MapButton } from "../MapButton";
import { useMapParams } from "../mapScreens";
import { routeTask } from "../tasks/robotTask";
import { useMapTasks } from "../tasks/useMapTasks";
import { NewRoute } from "./NewRoute";
import { useRouteDraft } from "./useRouteDraft";

const MAX_LENGTH = 20;
const HINT_MS = 2_000;
const NO_POINTS = "map.RouteCreate.validation.selectAtLeastOne";

/** Creates or edits a route that the robot can walk: a list of guide points in order. */
export function RouteCreate() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { type, id, mapId } = useMapParams();
  const edited = type === "edit" ? id : undefined;
  const { tasks } = useMapTasks();
  const { route, available, free, isChosen, add, remove, reorder } = useRouteDraft(tasks, edited);
  const [name, setName] = useState(edited ?? "");
  const [error, setError] = useState<TextKey>();

  /** If the robot refuses, the screen stays open, so that the route can be saved again. */
  const saving = useFlow(async (step, task: object) => {
    await step(requireMapSuccess(robotApi.requestSaveTask(task, MAP_TIMEOUT_MS)));
    goBack();
  });
  function save() {
    if (!name.trim()) return setError("map.RouteCreate.validation.routeNameRequired");
    const chosen = route.map((point) => point.name);
    const task = routeTask(name, chosen, tasks ?? []);
    setError(task ? undefined : NO_POINTS);
    if (task) saving.run(task);
    else setTimeout(() => setError((now) => (now === NO_POINTS ? undefined : now)), HINT_MS);
  }
  const markers = route.map(({ place }, i) => ({ place, label: String(i + 1) }));
  return (
    <Screen title={t("map.RouteCreate.title")}>
      <View style={styles.left}>
        <MapArea style={styles.map} mapId={mapId} defaultPoints={markers} />
        <Text style={styles.heading}>
          {t("map.RouteCreate.availablePoints")} <Text style={styles.count}>{`${free}/${available.length}`}</Text>
        </Text>
        <FadedRows
          style={styles.list}
          contentContainerStyle={styles.rows}
          data={available}
          renderItem={({ item: point }) => (
            <Panel style={styles.row}>
              <Text style={[styles.name, isChosen(point) && styles.taken]} numberOfLines={1}>
                {point.name}
              </Text>
              {!isChosen(point) && (
                <LinkButton
                  icon={Plus}
                  label={t("common.add")}
                  isLarge
                  color={colors.warm}
                  onPress={() => add(point)}
                />
              )}
            </Panel>
          )}
        />
      </View>
      <View style={styles.right}>
        <TextField
          label={t("map.RouteCreate.routeName")}
          placeholder={t("map.RouteCreate.routeNamePlaceholder")}
          maxLength={MAX_LENGTH}
          value={name}
          onChangeText={(text) => {
            setName(text);
            if (text.trim()) setError(undefined);
          }}
          error={error && t(error)}
          counterFontPx={16}
        />
        <Text style={styles.heading}>{t("map.RouteCreate.newRoute")}</Text>
        <NewRoute points={route} onReorder={reorder} onRemove={remove} />
      </View>
      <View style={styles.buttons}>
        <MapButton label={t("common.cancel")} color={colors.body} hitSlop={10} onPress={goBack} />
        <MapButton isRed label={t("map.RouteCreate.saveRoute")} isBusy={saving.isRunning} hitSlop={10} onPress={save} />
      </View>
    </Screen>
  );
}

const useStyles = designStyles({
  left: at(24, 96, 604, 704),
  right: at(652, 96, 604, 600),
  map: { height: 336, borderRadius: 12 },
  heading: { marginTop: 20, marginBottom: 12, fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.muted },
  count: { fontVariant: ["tabular-nums"], color: colors.text },
  list: { flex: 1 },
  rows: { gap: 16 },
  row: { ...inRow, height: 60, gap: 16, paddingHorizontal: 20 },
  name: { flex: 1, fontSize: 20, lineHeight: 28, color: colors.text },
  taken: { color: colors.muted },
  buttons: { position: "absolute", right: 24, top: 716, flexDirection: "row", gap: 20 },
});

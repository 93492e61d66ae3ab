import { View } from "react-native";

import { at, designStyles } from "@/core/design/designStyles";
import { InputDialog } from "@/core/overlays/InputDialog";
import { Screen } from "@/core/views/Screen";
import { useTranslation } from "@/texts";

import { MapButton } from "../MapButton";
import { LiveMap } from "./LiveMap";
import { useMapCreate } from "./useMapCreate";

export function MapCreateScreen() {
  const styles = useStyles();
  const { t } = useTranslation();
  const mapping = useMapCreate();
  return (
    <Screen>
      <LiveMap isGrowing={mapping.isGrowing} />
      <View style={styles.buttons}>
        <MapButton
          style={styles.button}
          label={t("map.mapCreate.cancel")}
          // A map that is being saved must not be thrown away.
          disabled={mapping.isSaving}
          isBusy={mapping.isEnding}
          onPress={mapping.cancel}
        />
        {mapping.isMapping ? (
          <MapButton
            style={styles.button}
            isRed
            label={t("map.mapCreate.saveMap")}
            disabled={mapping.isEnding}
            isBusy={mapping.isSaving}
            onPress={mapping.askForName}
          />
        ) : (
          <MapButton
            style={styles.button}
            isRed
            label={t("map.mapCreate.createMap")}
            isBusy={mapping.isStarting}
            onPress={mapping.start}
          />
        )}
      </View>
      <InputDialog
        isOpen={mapping.isNaming}
        initialValue={mapping.name}
        onClose={mapping.closeName}
        onSubmit={mapping.save}
      />
    </Screen>
  );
}

const useStyles = designStyles({
  buttons: { ...at(0, 700, 1280, 48), flexDirection: "row", justifyContent: "center", gap: 20 },
  button: { height: 48 },
});

import { Screen } from "@/core/views/Screen";
import { MapListScreen } from "@/screens/map/map-list/MapListScreen";

export default function MapList() {
  return (
    <Screen>
      <MapListScreen />
    </Screen>
  );
}

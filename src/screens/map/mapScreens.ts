import { router, useLocalSearchParams } from "expo-router";

import { plainText } from "@/core/fromOutside";
import { linkTo } from "@/core/linkTo";

type Route =
  "/(map)/StationList" | "/(map)/StationCreate" | "/(map)/RouteList" | "/(map)/RouteCreate" | "/(map)/RouteRun";
/** `id` is a guide point or a route on the map `mapId`, and `type` is what the user wants to do with it. */
type MapParams = { mapId?: string; id?: string; type?: "add" | "edit" | "view" };

export const openMapScreen = (pathname: Route, params: MapParams) => router.push(linkTo(pathname, params));

/** The parameters with which `openMapScreen` has opened the current screen. */
export function useMapParams(): Required<MapParams> {
  const { mapId, id, type } = useLocalSearchParams<Record<"mapId" | "id" | "type", string | string[]>>();
  return { mapId: plainText(mapId), id: plainText(id), type: type === "edit" || type === "view" ? type : "add" };
}

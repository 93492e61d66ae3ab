import { router, useLocalSearchParams } from "expo-router";

type Route =
  "/(map)/StationList" | "/(map)/StationCreate" | "/(map)/RouteList" | "/(map)/RouteCreate" | "/(map)/RouteRun";
/** The map, the guide point or route on it, and what is to be done with that. */
type MapParams = { mapId?: string; id?: string; type?: "add" | "edit" | "view" };

/** Names hold anything, and the router decodes them twice but encodes them once. */
export function openMapRoute(pathname: Route, params: MapParams) {
  const encoded = Object.entries(params).map(([name, value]) => [name, encodeURIComponent(value)]);
  router.push({ pathname, params: Object.fromEntries(encoded) });
}

/** What a screen was opened for. */
export function useMapParams(): Required<MapParams> {
  const { mapId, id, type } = useLocalSearchParams<Record<"mapId" | "id" | "type", string | string[]>>();
  const textOf = (value: unknown) => (typeof value === "string" ? value : "");
  return { mapId: textOf(mapId), id: textOf(id), type: type === "edit" || type === "view" ? type : "add" };
}

import { useState } from "react";
import { Image } from "react-native";

import type { Step } from "@/core/flow";
import { isRecord, webAddress } from "@/core/fromOutside";
import { robotApi } from "@/robot-link";
import { useReading } from "@/robot-link/useReading";

import { requireMapSuccess } from "../answers";
import type { MapGrid } from "./coordinates";

export type RobotMapData = MapGrid & { pngUrl: string };

/** The device may have cached the picture of a deleted map with the same name. This address is new to the cache. */
const uncached = (address: string) => `${address}${address.includes("?") ? "&" : "?"}t=${Date.now()}`;

const sizeOf = (address: string) =>
  new Promise<{ imageWidth: number; imageHeight: number }>((resolve, reject) =>
    Image.getSize(
      address,
      (imageWidth, imageHeight) => resolve({ imageWidth, imageHeight }),
      () => reject(new Error("The map has no picture")),
    ),
  );

const numberOr = (value: unknown, otherwise: number) => (typeof value === "number" ? value : otherwise);

/**
 * One of the robot's maps. It is requested whenever the link comes up, and stays undefined until all of it is known.
 */
export function useRobotMap(mapId: string): RobotMapData | undefined {
  const [map, setMap] = useState<RobotMapData & { mapId: string }>();
  const read = async (step: Step) => {
    const { png_url, yaml_data } = await step(requireMapSuccess(robotApi.boundTo(step).requestDownloadMap(mapId)));
    const address = webAddress(png_url);
    if (!address) throw new Error("获取地图数据失败");
    const pngUrl = uncached(address);
    const size = await step(sizeOf(pngUrl));
    const { origin, resolution } = isRecord(yaml_data) ? yaml_data : {};
    const [x, y] = Array.isArray(origin) ? origin : [];
    const place = { originX: numberOr(x, 0), originY: numberOr(y, 0), resolution: numberOr(resolution, 0.05) };
    setMap({ mapId, pngUrl, ...size, ...place });
  };
  useReading(read, !!mapId, mapId);
  return map?.mapId === mapId ? map : undefined;
}

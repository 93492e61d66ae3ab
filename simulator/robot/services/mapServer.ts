import { greyPng } from "../../cloud/png";
import type { Service } from "../../service";
import type { Floor } from "../maps/floor";
import type { Host } from "./host";

/** Serves the robot's maps as pictures, and also the map that it is making. */
export function startMapServer(host: Host, floorOf: (name: string) => Floor | undefined) {
  const service: Service = {
    "GET /maps/:file": ({ params }) => {
      const floor = floorOf(params.file!.replace(/\.png$/, ""));
      if (!floor) return { status: 404, body: { message: "No such map" } };
      const headers = { "Content-Type": "image/png", "Cache-Control": "no-store" };
      return { headers, body: greyPng(floor.width, floor.height, floor.squares) };
    },
  };
  return host(service, 8090);
}

import type { StoredFile } from "../../cloud/content/storage";
import type { Service } from "../../service";
import type { Host } from "./host";

/** Serves the pictures of the faces that the robot knows. */
export function startFaceServer(host: Host, pictures: Map<string, StoredFile>) {
  const service: Service = {
    "GET /faces/:name": ({ params }) => {
      const picture = pictures.get(params.name!);
      if (!picture) return { status: 404, body: { message: "No such face" } };
      return { headers: { "Content-Type": picture.type }, body: picture.read() };
    },
  };
  return host(service, 8092);
}

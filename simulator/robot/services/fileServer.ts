import type { Service } from "../../service";
import type { Host } from "./host";

/** The robot's files, by address: PUT writes, POST …?delete removes a file or a folder, GET …?ls lists a folder. */
export async function startFileServer(host: Host) {
  const files = new Map<string, Buffer>();
  const inside = (folder: string) => [...files.keys()].filter((file) => file.startsWith(`${folder}/`));
  const missing = { status: 404, body: { message: "No such file" } };

  const service: Service = {
    "PUT /:path*": ({ params, query, headers, bytes }) => {
      const path = `/${params.path}`;
      if (files.has(path) && !query.has("replace") && !headers.replace)
        return { status: 409, body: { message: "The file exists" } };
      files.set(path, bytes);
      return { status: 201 };
    },
    "POST /:path*": ({ params, query }) => {
      if (!query.has("delete")) return missing;
      const path = `/${params.path}`.replace(/\/$/, "");
      for (const file of [path, ...inside(path)]) files.delete(file);
      return {};
    },
    "GET /:path*": ({ params, query }) => {
      const path = `/${params.path}`.replace(/\/$/, "");
      if (query.has("ls")) {
        const names = inside(path).map((file) => file.slice(path.length + 1));
        return { body: { files: names.filter((name) => !name.includes("/")).map((href) => ({ href })) } };
      }
      const body = files.get(path);
      return body ? { headers: { "Content-Type": "application/octet-stream" }, body } : missing;
    },
  };
  return {
    ...(await host(service, 3923)),
    /** The files by their addresses, such as "/imptdata/speech_playback/song.mp3". */
    files,
  };
}

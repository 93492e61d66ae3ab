import type { Handler, Service } from "../service";

/** The app's own login at the services that know no users; see `simulated` in `src/platform/settings.ts`. */
const TOKEN = "simulated";

/** A service at its production and its beta address, for callers with the right token only. */
export function forTheApp(bases: string[], service: Service): Service {
  const guard =
    (handler: Handler): Handler =>
    (call) =>
      call.token === TOKEN ? handler(call) : { status: 401, body: { code: "01010401", message: "Wrong token" } };
  const all = bases.flatMap((base) =>
    Object.entries(service).map(([endpoint, handler]) => [endpoint.replace(" ", ` ${base}`), guard(handler)]),
  );
  return Object.fromEntries(all);
}

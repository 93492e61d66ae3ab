import type { Handler, Service } from "../service";

/** The app's own token for services that have no user accounts. See `simulated` in `src/platform/settings.ts`. */
const TOKEN = "simulated";

/** Makes a service available at its production and its beta address, but only for calls with the app's own token. */
export function requireAppToken(bases: string[], service: Service): Service {
  const guard =
    (handler: Handler): Handler =>
    (call) =>
      call.token === TOKEN ? handler(call) : { status: 401, body: { code: "01010401", message: "Wrong token" } };
  const all = bases.flatMap((base) =>
    Object.entries(service).map(([endpoint, handler]) => [endpoint.replace(" ", ` ${base}`), guard(handler)]),
  );
  return Object.fromEntries(all);
}

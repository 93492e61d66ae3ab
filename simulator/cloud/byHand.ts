import type { serve } from "../serve";
import type { Reply, Service } from "../service";

export type Server = Awaited<ReturnType<typeof serve>>;
type Change = { answer?: Record<string, Reply | null>; recover?: string; delay?: number };

/**
 * Lets a developer simulate failures of the cloud while the app runs. `curl localhost:7100/cloud` lists the endpoints.
 * curl localhost:7100/cloud -d '{ "answer": { "GET /main/api/v1/users/me": { "status": 401 } } }'      null: no answer
 * curl localhost:7100/cloud -d '{ "recover": "GET /main/api/v1/users/me" }'
 * curl localhost:7100/cloud -d '{ "delay": 3000 }'      in milliseconds, for every answer
 */
export function cloudByHand(endpoints: string[], server: () => Server): Service {
  return {
    "GET /cloud": () => ({ body: endpoints }),
    "POST /cloud": ({ body }) => {
      if (typeof body !== "object" || body === null) return { status: 400, body: { message: "Not JSON" } };
      const { answer = {}, recover, delay }: Change = body;
      const named = recover ? [...Object.keys(answer), recover] : Object.keys(answer);
      const unknown = named.filter((name) => !endpoints.includes(name));
      if (unknown.length) return { status: 400, body: { message: `The cloud has no ${unknown.join()}` } };
      for (const [name, reply] of Object.entries(answer)) server().answer(name, reply ?? undefined);
      if (recover) server().recover(recover);
      if (delay !== undefined) server().delay(delay);
      return { body: { answer, recover, delay } };
    },
  };
}

import { serve } from "../serve";
import { createAccounts } from "./accounts";
import { createPhone } from "./phone";
import type { Service } from "./service";

/**
 * The cloud services, and the phone that the app runs on, on this machine: one path for each service.
 * Everything has real state; `answer` and `delay` make it misbehave.
 */
export async function startCloud(address = "localhost", port = 7100, more: Service = {}) {
  const accounts = createAccounts();
  const phone = createPhone();
  const server = await serve({ ...accounts.service, ...phone.service, ...more }, address, port);
  return { ...server, accounts, phone: phone.state };
}

export type Cloud = Awaited<ReturnType<typeof startCloud>>;

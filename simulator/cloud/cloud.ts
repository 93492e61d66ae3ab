import { serve } from "../serve";
import { createAccounts } from "./accounts";
import { createPackages } from "./packages";
import { createPhone } from "./phone";
import { createRegistry } from "./registry";
import type { Service } from "./service";

/**
 * The cloud services, and the phone that the app runs on, on this machine: one path for each service.
 * Everything has real state; `answer` and `delay` make it misbehave.
 */
export async function startCloud(address = "localhost", port = 7100, more: Service = {}) {
  const accounts = createAccounts();
  const phone = createPhone();
  const { packages, ...packageList } = createPackages();
  const registry = createRegistry(accounts);
  const services = [accounts, phone, packageList, registry].map(({ service }) => service);
  const server = await serve(Object.assign({}, ...services, more), address, port);
  return { ...server, accounts, phone: phone.state, packages, registry };
}

export type Cloud = Awaited<ReturnType<typeof startCloud>>;

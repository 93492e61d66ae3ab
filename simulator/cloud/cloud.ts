import { serve } from "../serve";
import type { Call, Service } from "../service";
import { createAccounts } from "./accounts";
import { createAnalytics } from "./analytics";
import { cloudByHand, type Server } from "./byHand";
import { createContent } from "./content/content";
import { createIdentities } from "./identities";
import { createKnowledge } from "./knowledge/knowledge";
import { createMimora } from "./mimora";
import { createPackages } from "./packages";
import { createPhone } from "./phone";
import { createPhotos } from "./photos";
import { createRegistry } from "./registry";

/**
 * Simulates the cloud services, and the tablet that the app runs on. Each service has its own path and keeps its state.
 * Use `answer` and `delay` to simulate failures.
 */
export async function startCloud(address = "localhost", port = 7100, more: Service = {}) {
  const accounts = createAccounts();
  const phone = createPhone();
  const { packages, ...packageList } = createPackages();
  const registry = createRegistry(accounts);
  const analytics = createAnalytics(accounts);
  const content = createContent(accounts);
  const mimora = createMimora(accounts, content.storage);
  const knowledge = createKnowledge();
  const identities = createIdentities();
  const photos = createPhotos(accounts, registry, content.storage);
  const parts = [accounts, phone, packageList, registry, analytics, content, mimora, knowledge, identities, photos];
  const services = parts.map(({ service }) => service);
  const all: Service = Object.assign({}, ...services, more);
  // While the tablet is offline, only the calls of robots reach the cloud.
  const presenceFor = ({ path }: Call) => (phone.state.isOnline || path.endsWith("/robots/announce") ? "here" : "away");
  const server: Server = await serve(
    { ...all, ...cloudByHand(Object.keys(all), () => server) },
    address,
    port,
    presenceFor,
  );
  return {
    ...server,
    address: `http://${address}:${server.port}`,
    accounts,
    phone: phone.state,
    packages,
    registry,
    analytics,
    content,
    mimora,
    knowledge,
    identities,
    /** The photos from guided tours, by the id of the robot that has taken them. */
    photos: photos.photos,
  };
}

export type Cloud = Awaited<ReturnType<typeof startCloud>>;

import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";

import { i18n } from "@/texts";

import { type Cloud, startCloud } from "../../simulator/cloud/cloud";
import { useProductStore } from "./buildSwitches";
import { useToastStore } from "./overlays/toastApi";
import { request } from "./request";
import { route } from "./services";
import { settings } from "./settings";
import { useUserStore } from "./useUserStore";

const me = "GET /main/api/v1/users/me";
const shown = () => useToastStore.getState().toast?.title;
const networkError = "Network error. Please check your connection.";

let cloud: Cloud;
let url: string;
beforeAll(async () => {
  await i18n.changeLanguage("en");
  cloud = await startCloud("localhost", 0);
  url = `http://localhost:${cloud.port}`;
  Object.assign(settings, {
    mainServerUrl: `${url}/main`,
    tivraKnowledgeUrl: `${url}/tivra-knowledge`,
    tivraManageBetaUrl: `${url}/tivra-manage-beta`,
    tivraKnowledgeApiToken: "knowledge",
    tivraManageApiToken: "manage",
    robotAddress: "localhost",
  });
  return cloud.stop;
});
beforeEach(() => {
  useUserStore.getState().setUser({ token: "simulated-login", phonenumber: "13800000000" });
  useToastStore.setState({ toast: undefined });
});
afterEach(() => cloud.recover(me));

test("a call", async () => {
  expect(await request.get("/api/v1/users/me", { params: { q: "a b&c", none: undefined } })).toMatchObject({
    data: { user: { nickName: "Kim" } },
  });
  expect(cloud.received.at(-1)).toMatchObject({ headers: { "accept-language": "en" } });
  expect(cloud.received.at(-1)?.query.toString()).toBe("q=a+b%26c");
});

import { beforeAll, beforeEach, expect, test } from "vitest";

import { useEnvStore, useProductionStore } from "@/core/buildSwitches";
import { useUserStore } from "@/core/useUserStore";
import { settings } from "@/platform/settings";

import { targetOf } from "./services";

beforeAll(() => {
  Object.assign(settings, {
    mainServerUrl: "https://main.test",
    mimoraUrl: "https://mimora.test",
    contentUrl: "https://content.test/v2",
    corvaneUrl: "https://corvane.test",
    tivraKnowledgeUrl: "https://knowledge.test",
    tivraKnowledgeBetaUrl: "https://knowledge-beta.test",
    tivraManageUrl: "https://manage.test",
    tivraManageBetaUrl: "https://manage-beta.test",
    robotAddress: "10.0.0.1",
    simulatorAddress: "10.0.0.2",
    robotPanelAddress: "10.0.0.3",
    tivraKnowledgeApiToken: "knowledge",
    tivraManageApiToken: "manage",
  });
});
beforeEach(() => {
  useUserStore.getState().setUser({ token: "login", phonenumber: "13800000000" });
  useEnvStore.getState().switchToReal();
  useProductionStore.getState().switchToProduction();
});

test.each([
  ["/api/v1/users/me", "https://main.test/api/v1/users/me", "login"],
  ["/base-prefix-oss/install", "http://10.0.0.1:8080/install", undefined],
  ["/mimora/v1/tasks", "https://mimora.test/mimora/v1/tasks", "login"],
  ["/base-prefix-app-data-hub/api/v1", "https://content.test/v2/api/v1", "login"],
  ["/base-prefix-copy-party/imptdata/a", "http://10.0.0.1:3923/imptdata/a", undefined],
  ["/base-prefix-tivra-manage/list", "https://manage.test/list", "manage"],
  ["/base-prefix-tivra/datasets", "https://knowledge.test/datasets", "knowledge"],
  ["/base-prefix-robot-config/api/config", "http://10.0.0.1:9191/api/config", undefined],
  ["/base-prefix-corvane/bind", "https://corvane.test/bind", "login"],
  ["/base-prefix-robot-panel/api", "https://10.0.0.3:8091/api", undefined],
  ["https://content.test/api/upload", "https://content.test/api/upload", "login"],
  ["https://content.test.evil.test/", "https://content.test.evil.test/", undefined],
  ["http://content.test/", "http://content.test/", undefined],
  ["/elsewhere", "/elsewhere", undefined],
])("a call to %s goes to %s", (path, address, token) => {
  expect(targetOf(path)).toEqual({ address, token });
});

test("a change of the build switches applies from the next call on", () => {
  useEnvStore.getState().switchToSim();
  useProductionStore.getState().switchToBeta();
  const prefixes = ["oss", "copy-party", "robot-config", "tivra", "tivra-manage"];
  expect(prefixes.map((name) => targetOf(`/base-prefix-${name}`).address)).toEqual([
    "http://10.0.0.1:8080",
    "http://10.0.0.2:3923",
    "http://10.0.0.2:9191",
    "https://knowledge-beta.test",
    "https://manage-beta.test",
  ]);
});

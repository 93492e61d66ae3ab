import { expect, test, vi } from "vitest";

async function start(environment: Record<string, string>) {
  for (const [name, value] of Object.entries(environment)) vi.stubEnv(`EXPO_PUBLIC_${name}`, value);
  vi.resetModules();
  const { useEnvStore, useProductStore } = await import("./buildSwitches");
  return { ...useEnvStore.getState(), ...useProductStore.getState() };
}

test.each([
  [{}, { isSim: false, builtWithSim: false, isProduct: true }],
  [
    { IS_SIM: "true", BUILT_WITH_SIM: "true" },
    { isSim: true, builtWithSim: true, isProduct: true },
  ],
  [
    { IS_PRODUCT: "false", IS_SIM: "" },
    { isSim: false, isProduct: false },
  ],
])("built with %j, every start begins with %j", async (environment, switches) => {
  const { switchToBeta, switchToSim } = await start(environment);
  switchToBeta();
  switchToSim();
  expect(await start(environment)).toMatchObject(switches);
});

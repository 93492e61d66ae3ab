import { expect, test, vi } from "vitest";

async function start(environment: Record<string, string>) {
  for (const [name, value] of Object.entries(environment)) vi.stubEnv(`EXPO_PUBLIC_${name}`, value);
  vi.resetModules();
  const { useEnvStore, useProductionStore } = await import("./buildSwitches");
  return { ...useEnvStore.getState(), ...useProductionStore.getState() };
}

test.each([
  [{}, { isSim: false, builtWithSim: false, isProduction: true }],
  [
    { IS_SIM: "true", BUILT_WITH_SIM: "true" },
    { isSim: true, builtWithSim: true, isProduction: true },
  ],
  [
    { IS_PRODUCT: "false", IS_SIM: "" },
    { isSim: false, isProduction: false },
  ],
])("built with %j, every start begins with %j", async (environment, switches) => {
  const { switchToBeta, switchToSim } = await start(environment);
  switchToBeta();
  switchToSim();
  expect(await start(environment)).toMatchObject(switches);
});

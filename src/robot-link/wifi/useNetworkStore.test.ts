import { expect, test, vi } from "vitest";

const network = (ssid: string, password = "secret") => ({ ssid, password, connectedAt: 1 });
/** Restarts the app's store with these values in protected storage. */
async function restart(stored: object) {
  sessionStorage.setItem("network-storage", JSON.stringify(stored));
  vi.resetModules();
  const { useNetworkStore } = await import("./useNetworkStore");
  await vi.waitFor(() => expect(useNetworkStore.getState()._hasHydrated).toBe(true));
  return useNetworkStore;
}

test("passwords are remembered by name, in protected storage only", async () => {
  const { getState } = await restart({});
  getState().setConnectedWifi(network('"Home"'));
  getState().setConnectedWifi(network("Home", "newer"));
  expect(getState().getSavedWifi(" Home")).toMatchObject({ password: "newer" });
  await vi.waitFor(() => expect(sessionStorage.getItem("network-storage")).toContain("newer"));
  expect(JSON.stringify(localStorage)).not.toMatch(/secret|newer/);

  getState().removeSavedWifi('"Home"');
  expect(getState()).toMatchObject({ connectedWifi: null, savedWifiPasswords: {} });
});

test("a network may have the name of a built-in object property", async () => {
  for (const name of ["constructor", "__proto__"]) {
    const { getState } = await restart({});
    expect(getState().getSavedWifi(name)).toBeNull();
    getState().setConnectedWifi(network(name));
    expect(getState().getSavedWifi(name)).toEqual(network(name));
  }
});

test.each([
  ["of an earlier version", { connectedWifi: network("Home") }, ["Home"]],
  ["with nonsense", { connectedWifi: 7, savedWifiPasswords: { Home: null, Attic: network("Attic") } }, ["Attic"]],
  ["that is no record", { savedWifiPasswords: [1, "x"] }, []],
])("what was stored %s is read", async (_, stored, names) => {
  const { getState } = await restart(stored);
  expect(Object.keys(getState().savedWifiPasswords)).toEqual(names);
});

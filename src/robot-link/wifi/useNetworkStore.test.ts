import { expect, test, vi } from "vitest";

import { useNetworkStore } from "./useNetworkStore";

const { getState, persist } = useNetworkStore;
const network = (ssid: string, password = "secret") => ({ ssid, password, connectedAt: 1 });
/** As after a restart with this in protected storage. */
async function load(stored: object) {
  sessionStorage.setItem("network-storage", JSON.stringify(stored));
  await persist.rehydrate();
}

test("passwords are remembered by name, in protected storage only", async () => {
  getState().setConnectedWifi(network('"Home"'));
  getState().setConnectedWifi(network("Home", "newer"));
  expect(getState().getSavedWifi(" Home")).toMatchObject({ password: "newer" });
  await vi.waitFor(() => expect(sessionStorage.getItem("network-storage")).toContain("newer"));
  expect(JSON.stringify(localStorage)).not.toMatch(/secret|newer/);

  getState().removeSavedWifi('"Home"');
  expect(getState()).toMatchObject({ connectedWifi: null, savedWifiPasswords: {} });
});

test("a network may be called like anything that objects have", async () => {
  for (const name of ["constructor", "__proto__"]) {
    await load({});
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
  await load(stored);
  expect(Object.keys(getState().savedWifiPasswords)).toEqual(names);
});

import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { useToastStore } from "@/core/overlays/toastApi";
import { useUserStore } from "@/core/useUserStore";
import { settings } from "@/platform/settings";
import { i18n } from "@/texts";

import { startCloud } from "../../../simulator/cloud/cloud";
import { type Cloud, startTestCloud } from "../../../vitest.cloud";
import { request } from "./request";

const path = "/api/v1/users/me";
const endpoint = `GET /main${path}`;
const shown = () => useToastStore.getState().toast?.title;
const networkError = "Network error. Please check your connection.";

let cloud: Cloud;
beforeAll(async () => {
  await i18n.changeLanguage("en");
  cloud = await startTestCloud();
  return cloud.stop;
});
beforeEach(() => {
  useUserStore.getState().setUser({ token: "simulated-login", phonenumber: "13800000000" });
  useToastStore.setState({ toast: undefined });
  cloud.recover(endpoint);
});

test("a call carries the login, the language and its parameters", async () => {
  const params = { q: "a b&c", none: undefined, page: 0 };
  const headers = { authorization: "Bearer mine", "content-type": "text/plain" };
  expect(await request.get(path, { params, headers })).toMatchObject({ data: { user: { nickName: "Kim" } } });
  const { query, headers: sent } = cloud.received.at(-1)!;
  expect(query.toString()).toBe("q=a+b%26c&page=0");
  expect(sent).toMatchObject({
    authorization: "Bearer simulated-login",
    "accept-language": "en",
    "content-type": "text/plain",
  });
});

const form = new FormData();
form.append("sid", "-1");
test.each([
  ["an object", { a: 1 }, undefined, "application/json", { a: 1 }],
  ["text of its own type", "1,2", { "Content-Type": "text/csv" }, "text/csv", "1,2"],
  ["a form", form, { "Content-Type": "multipart/form-data" }, "boundary=", 'name="sid"\r\n\r\n-1\r\n'],
])("a call sends %s unchanged", async (_, body, headers, type, arrived) => {
  cloud.answer("PATCH /main/api/v1/users/me", { body: null });
  expect(await request.patch(path, body, { headers, validateStatus: () => true })).toBeTruthy();
  const call = cloud.received.at(-1)!;
  expect(call.headers["content-type"]).toContain(type);
  if (typeof arrived === "string") expect(call.body).toContain(arrived);
  else expect(call.body).toEqual(arrived);
});

const limit = (retryAfterSeconds: unknown, key = "RATE_LIMITED") => ({
  error: { key, details: [{}, { retryAfterSeconds }] },
});
test.each([
  [400, { message: "First", msg: "Second", error: "Third" }, "First"],
  [400, { message: { text: "No text" }, msg: "", error: "Third" }, "Third"],
  [500, "<html>", "Request failed (500)"],
  [404, undefined, "Request failed (404)"],
  [429, limit(30), "Request failed (429) Please try again in 30s"],
  [429, { ...limit(30, "VERIFICATION_BUSY"), msg: "Busy." }, "Busy. Please try again in 30s"],
  [429, limit(0), "Request failed (429)"],
  [429, limit("30"), "Request failed (429)"],
  [429, limit(30, "OTHER"), "Request failed (429)"],
])("a reply of %s with %o reads: %s", async (status, body, message) => {
  const warn = vi.spyOn(console, "warn");
  cloud.answer(endpoint, { status, body });
  await expect(request.get(`${path}?code=1`, { params: { password: "secret" } })).rejects.toMatchObject({
    name: "RequestError",
    message,
    status,
  });
  expect(shown()).toBe(message);
  expect(warn.mock.lastCall).toEqual([
    "[request] failed:",
    "GET",
    `${settings.mainServerUrl}${path}`,
    "status:",
    status,
    "msg:",
    message,
  ]);
  await expect(request.get(path, { silent: true })).rejects.toThrow(message);
  expect(await request.get(path, { validateStatus: () => true })).toEqual(body ?? {});
});

test("no answer in time, or none at all, is a network error", async () => {
  cloud.answer(endpoint, undefined);
  await expect(request.get(path, { timeout: 20 })).rejects.toMatchObject({ message: networkError, status: undefined });
  expect(shown()).toBe(networkError);
  useToastStore.setState({ toast: undefined });
  await expect(request.get("http://localhost:1", { silent: true })).rejects.toThrow(networkError);
  expect(shown()).toBeUndefined();
});

test("a call that cannot be sent says why", async () => {
  await expect(request.get("http://")).rejects.toMatchObject({ name: "RequestError", message: "Invalid URL" });
});

test("a cancelled call shows and logs nothing", async () => {
  const warn = vi.spyOn(console, "warn").mockClear();
  cloud.answer(endpoint, undefined);
  const controller = new AbortController();
  const call = request.get(path, { signal: controller.signal });
  setTimeout(() => controller.abort(), 20);
  await expect(call).rejects.toMatchObject({ name: "CanceledError" });
  await expect(request.get(path, { signal: controller.signal })).rejects.toMatchObject({ name: "CanceledError" });
  expect([shown(), warn.mock.calls]).toEqual([undefined, []]);
});

test("an upload has a longer timeout, unless it sets its own", async () => {
  const timeout = vi.spyOn(AbortSignal, "timeout");
  for (const options of [{}, { timeout: 180_000 }]) await request.get("/api/upload", options).catch(() => {});
  await request.get(path);
  expect(timeout.mock.calls).toEqual([[120_000], [180_000], [10_000]]);
});

test("the login does not follow a redirect to another host", async () => {
  const elsewhere = await startCloud("localhost", 0);
  const headers = { Location: `http://localhost:${elsewhere.port}/main${path}` };
  cloud.answer(endpoint, { status: 302, headers });
  await expect(request.get(path)).rejects.toMatchObject({ status: 401 });
  expect(cloud.received.at(-1)?.token).toBe("simulated-login");
  expect(elsewhere.received.map(({ token }) => token)).toEqual([undefined]);
  elsewhere.stop();
});

import { expect, test } from "vitest";

import { maskSecrets } from "./maskSecrets";

test("the log shows no secret at any depth, and no picture", () => {
  const frame = {
    title: "request_connect_wifi",
    data: { wifi_ssid: "Home", wifi_password: "hunter2", router: [{ router_admin_password: "hunter2" }] },
    config: { access_key: { id: "hunter2" }, image: "x".repeat(5_000) },
  };
  const line = maskSecrets(JSON.stringify(frame));
  expect(line).not.toMatch(/hunter2|xxx/);
  expect(line).toContain('"wifi_ssid":"Home"');
  expect(maskSecrets('{ "wifi_password": "hunter2"')).not.toContain("hunter2");
});

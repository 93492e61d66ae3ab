import { expect } from "@playwright/test";

import { test } from "./test";

test("the user connects the robot to another Wi-Fi network, and the app remembers the password", async ({
  page,
  robot,
  phone,
}) => {
  const press = (name: string | RegExp) => page.getByRole("button", { name }).first().click();
  const password = page.getByLabel("Enter password", { exact: true });
  const status = page.getByRole("status");
  robot.change({ joiningMs: 1_000 });
  phone.isLocationOn = false;
  await page.goto("/home");

  await press("Robot Status");
  // The user has not asked for a scan yet.
  expect(phone.openSettings).toBeUndefined();
  await press("Switch");
  await expect(status).toHaveText("Scanning for Wi-Fi needs the location service. Opening the settings...");
  await expect.poll(() => phone.openSettings).toBe("location");
  phone.isLocationOn = true;
  await press("Rescan");
  await expect(page.getByRole("button", { name: /^Home.*Connected/ })).toBeVisible();
  await expect(page.getByText("HU_Q73_01_001")).toBeHidden();

  await press("Office");
  await password.fill("secret12");
  await page.getByRole("checkbox", { name: "Remember password" }).click();
  robot.answer("request_connect_wifi", { result: "fail" });
  await press("Connect");
  await expect(status).toHaveText("Failed to configure network. Please try again.");

  robot.recover("request_connect_wifi");
  await press("Connect");
  await expect(status).toHaveText("Network configured successfully");
  const sent = robot.received.filter(({ title }) => title === "request_connect_wifi").at(-1);
  expect(sent?.data).toMatchObject({ wifi_band: 1, wifi_ssid: "Office", wifi_password: "secret12" });

  await press("Robot Status");
  await expect(page.getByRole("alertdialog").getByText("Office")).toBeVisible();
  await press("Switch");
  await press(/^Office.*Saved.*Connected/);
  await expect(password).toHaveValue("secret12");
});

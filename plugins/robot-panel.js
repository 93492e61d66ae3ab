const { copyFileSync, mkdirSync, writeFileSync } = require("node:fs");
const path = require("node:path");

const { AndroidConfig, withAndroidManifest, withDangerousMod } = require("expo/config-plugins");

// The robot's panel uses HTTPS with its own certificate, which is trusted for the panel's address only. With a file
// like this one, Android ignores usesCleartextTraffic. The file therefore has to allow plain http, which the robot link
// and the robot's other services need.
const rules = (address) => `<?xml version="1.0" encoding="utf-8"?>
<network-security-config>
  <base-config cleartextTrafficPermitted="true">
    <trust-anchors><certificates src="system" /></trust-anchors>
  </base-config>
  <domain-config>
    <domain includeSubdomains="false">${address}</domain>
    <trust-anchors><certificates src="@raw/robot_panel" /></trust-anchors>
  </domain-config>
</network-security-config>
`;

module.exports = (config) => {
  const certificate = process.env.ROBOT_PANEL_CERTIFICATE;
  const address = process.env.EXPO_PUBLIC_ROBOT_PANEL_ADDRESS;
  if (!certificate) return config;
  if (!/^[\w.-]+$/.test(address ?? ""))
    throw new Error("ROBOT_PANEL_CERTIFICATE needs EXPO_PUBLIC_ROBOT_PANEL_ADDRESS");

  const withRules = withAndroidManifest(config, (c) => {
    const app = AndroidConfig.Manifest.getMainApplicationOrThrow(c.modResults);
    app.$["android:networkSecurityConfig"] = "@xml/network_security_config";
    return c;
  });
  return withDangerousMod(withRules, [
    "android",
    (c) => {
      const { projectRoot, platformProjectRoot } = c.modRequest;
      const resources = path.join(platformProjectRoot, "app/src/main/res");
      for (const folder of ["raw", "xml"]) mkdirSync(path.join(resources, folder), { recursive: true });
      copyFileSync(path.resolve(projectRoot, certificate), path.join(resources, "raw/robot_panel.pem"));
      writeFileSync(path.join(resources, "xml/network_security_config.xml"), rules(address));
      return c;
    },
  ]);
};

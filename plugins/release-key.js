const { withAppBuildGradle } = require("expo/config-plugins");

// Expo's template signs releases with a key that is public. Anybody could then replace the app by another one, which
// would get all of its data. Without a key of your own, the release stays unsigned, and tablets do not install it.
const key = `
        release {
            storeFile System.getenv("RELEASE_KEYSTORE") ? file(System.getenv("RELEASE_KEYSTORE")) : null
            storePassword System.getenv("RELEASE_KEYSTORE_PASSWORD")
            keyAlias "release"
            keyPassword System.getenv("RELEASE_KEYSTORE_PASSWORD")
        }`;
const own = 'signingConfig System.getenv("RELEASE_KEYSTORE") ? signingConfigs.release : null';

module.exports = (config) =>
  withAppBuildGradle(config, (c) => {
    const { contents } = c.modResults;
    if (contents.includes(own)) return c;
    const changed = contents
      .replace("signingConfigs {", `$&${key}`)
      .replace(/(\n {8}release \{\n(?: *\/\/.*\n)*) *signingConfig signingConfigs\.debug/, `$1            ${own}`);
    if (!changed.includes(own)) throw new Error("app/build.gradle has changed its form");
    c.modResults.contents = changed;
    return c;
  });

const { withAppBuildGradle } = require("expo/config-plugins");

// Expo's template signs a release with a key that everybody has: whoever signs with it could put another app in this
// one's place, with all that it keeps. Without a key of your own, the release stays unsigned, and no tablet takes it.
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

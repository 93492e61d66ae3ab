const { AndroidConfig, withAndroidManifest } = require("expo/config-plugins");

// The layout is made for the whole screen of a tablet, whichever of its long sides is up.
module.exports = (config) =>
  withAndroidManifest(config, (c) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(c.modResults);
    activity.$["android:screenOrientation"] = "sensorLandscape";
    activity.$["android:resizeableActivity"] = "false";
    // Without it, tablets with Android 16 pass over both.
    const name = "android.window.PROPERTY_COMPAT_ALLOW_RESTRICTED_RESIZABILITY";
    activity.property = [{ $: { "android:name": name, "android:value": "true" } }];
    return c;
  });

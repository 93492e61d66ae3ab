const { AndroidConfig, withAndroidManifest } = require("expo/config-plugins");

// The layout is made for the full screen of a tablet in landscape, with either long side up.
module.exports = (config) =>
  withAndroidManifest(config, (c) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(c.modResults);
    activity.$["android:screenOrientation"] = "sensorLandscape";
    activity.$["android:resizeableActivity"] = "false";
    // Without this, tablets with Android 16 ignore both settings.
    const name = "android.window.PROPERTY_COMPAT_ALLOW_RESTRICTED_RESIZABILITY";
    activity.property = [{ $: { "android:name": name, "android:value": "true" } }];
    return c;
  });

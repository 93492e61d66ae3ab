const { withMainApplication } = require("expo/config-plugins");

// Texts are sized for the window, like everything around them: a larger system font would only cut them off.
const lines = `
  override fun attachBaseContext(base: android.content.Context) {
    val sameFonts = android.content.res.Configuration().apply { fontScale = 1f }
    super.attachBaseContext(base.createConfigurationContext(sameFonts))
  }
`;
const start = /class MainApplication .*\{\n/;
module.exports = (config) =>
  withMainApplication(config, (c) => {
    if (!start.test(c.modResults.contents)) throw new Error("MainApplication has changed its form");
    if (!c.modResults.contents.includes(lines))
      c.modResults.contents = c.modResults.contents.replace(start, `$&${lines}`);
    return c;
  });

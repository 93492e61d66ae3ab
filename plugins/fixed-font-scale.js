const { withMainApplication } = require("expo/config-plugins");

const addToClass = require("./addToClass");

// Texts are sized for the window, like everything else: with a larger system font, they would only be cut off.
const lines = `
  override fun attachBaseContext(base: android.content.Context) {
    val sameFonts = android.content.res.Configuration().apply { fontScale = 1f }
    super.attachBaseContext(base.createConfigurationContext(sameFonts))
  }
`;
module.exports = (config) => withMainApplication(config, addToClass("MainApplication", lines));

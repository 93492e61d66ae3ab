const { withMainActivity } = require("expo/config-plugins");

const addToClass = require("./addToClass");

// Android's bars would cover the app's own, and a thumb that slips off a pad would press Home. A swipe from the edge
// shows the bars for a moment. System dialogs may bring them back, so they are hidden at each focus.
const lines = `
  override fun onWindowFocusChanged(hasFocus: Boolean) {
    super.onWindowFocusChanged(hasFocus)
    if (!hasFocus) return
    val bars = androidx.core.view.WindowInsetsControllerCompat(window, window.decorView)
    bars.systemBarsBehavior = androidx.core.view.WindowInsetsControllerCompat.BEHAVIOR_SHOW_TRANSIENT_BARS_BY_SWIPE
    bars.hide(androidx.core.view.WindowInsetsCompat.Type.systemBars())
  }
`;
module.exports = (config) => withMainActivity(config, addToClass("MainActivity", lines));

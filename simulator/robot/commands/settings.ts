import { type Commands, done, refused } from "./command";

/** The light on its chest, and the file in which it keeps what apps store on it. */
export const settings: Commands = {
  request_enable_global_led_control({ enable }, robot) {
    robot.change({ led_global_enable: String(enable) });
    return { ...done, led_global_enable: robot.state.led_global_enable };
  },
  request_get_param_file({ key }, { state }) {
    if (!Object.hasOwn(state.params, key)) return refused("No such parameter");
    return { ...done, value: state.params[key] };
  },
  request_save_param_file({ key, value }, { state }) {
    state.params[key] = value;
    return done;
  },
};

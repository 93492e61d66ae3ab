import { type Body, done, type Part, refused } from "./part";

/** The light on the robot's chest, and the file with the parameters that apps store on the robot. */
export const settingsState = {
  led_global_enable: "1",
  params: {
    joystick_speed_param: { speed_mode: "gear", gear_speed_level: "low", fixed_speed: 0.6 },
  } as Record<string, unknown>,
};

export const createSettings = ({ state, change }: Body): Part => ({
  commands: {
    request_enable_global_led_control({ enable }) {
      change({ led_global_enable: String(enable) });
      return { ...done, led_global_enable: state.led_global_enable };
    },
    request_get_param_file({ key }) {
      if (!Object.hasOwn(state.params, key)) return refused("No such parameter");
      return { ...done, value: state.params[key] };
    },
    request_save_param_file({ key, value }) {
      state.params[key] = value;
      return done;
    },
  },
});

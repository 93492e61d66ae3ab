export const JoystickPanel = () => null;

// Being built by "driving": overwrite this file (or move it and mend the imports in src/screens/{home,console}).
export const JoystickStatusBar = () => null;

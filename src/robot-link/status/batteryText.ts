/** "-" if the robot does not report a valid number. */
export const batteryText = (battery: number) => (Number.isFinite(battery) ? `${battery}%` : "-");

/** "-" when the robot reports something that is no number. */
export const batteryText = (battery: number) => (Number.isFinite(battery) ? `${battery}%` : "-");

/** "-" when the robot reports something that is no number. */
export const percentOf = (battery: number) => (Number.isFinite(battery) ? `${battery}%` : "-");

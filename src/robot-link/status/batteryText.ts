export const batteryText = (battery: number) => (Number.isFinite(battery) ? `${battery}%` : "-");

/** Without the day of its build: "1.4.2.20250612" is 1.4.2 to the user. */
export const formatFirmwareVersionForDisplay = (version: string) => version.replace(/\.\d{8,}$/, "");

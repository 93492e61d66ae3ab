/** Leaves out the date of the build: "1.4.2.20250612" becomes "1.4.2". */
export const formatFirmwareVersionForDisplay = (version: string) => version.replace(/\.\d{8,}$/, "");

import { getCalendars } from "expo-localization";

/** The name of the device's time zone, such as "Asia/Shanghai". */
export const deviceTimeZone = () => getCalendars()[0]?.timeZone ?? undefined;

import { getCalendars } from "expo-localization";

/** The name of the time zone that this device is set to, such as "Asia/Shanghai". */
export const deviceTimeZone = () => getCalendars()[0]?.timeZone ?? undefined;

import { changePhone } from "./simulatedPhone";

export const openAppSettings = () => changePhone({ openSettings: "app" });

export { JoystickSetup as default } from "@/screens/device/JoystickSetup";

export { RobotConnection as default } from "@/screens/device/RobotConnection";

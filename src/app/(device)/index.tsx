export { Device as default } from "@/screens/device/Device";

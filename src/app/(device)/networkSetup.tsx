export { NetworkSetup as default } from "@/screens/device/NetworkSetup";

export { ExecuteDeviceScreen as default } from "@/screens/swarm/ExecuteDeviceScreen";

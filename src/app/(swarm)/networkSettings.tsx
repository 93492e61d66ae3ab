export { NetworkSettingsScreen as default } from "@/screens/swarm/NetworkSettingsScreen";

export { SwarmRunningScreen as default } from "@/screens/swarm/SwarmRunningScreen";

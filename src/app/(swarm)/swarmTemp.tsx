export { SwarmTempScreen as default } from "@/screens/swarm/SwarmTempScreen";

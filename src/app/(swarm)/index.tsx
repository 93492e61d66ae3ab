export { SwarmScreen as default } from "@/screens/swarm/SwarmScreen";

export { SwarmCompletedScreen as default } from "@/screens/swarm/SwarmCompletedScreen";

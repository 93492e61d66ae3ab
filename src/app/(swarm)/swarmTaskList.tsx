export { SwarmTaskListScreen as default } from "@/screens/swarm/SwarmTaskListScreen";

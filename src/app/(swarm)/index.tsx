import { PlainRoom } from "@/screens/unbuilt/PlainRoom";

export default function Swarm() {
  return <PlainRoom name="home.multiMachine" />;
}

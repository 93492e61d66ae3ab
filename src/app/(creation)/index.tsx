import { PlainRoom } from "@/screens/unbuilt/PlainRoom";

export default function Creation() {
  return <PlainRoom name="home.creation" />;
}

import { PlainRoom } from "@/screens/unbuilt/PlainRoom";

export default function Course() {
  return <PlainRoom name="home.tutorial" />;
}

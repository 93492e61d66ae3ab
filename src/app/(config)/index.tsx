import { PlainRoom } from "@/screens/unbuilt/PlainRoom";

export default function Config() {
  return <PlainRoom name="config.title" />;
}

import { PlainRoom } from "@/screens/unbuilt/PlainRoom";

export default function Photos() {
  return <PlainRoom name="tour.photos.title" />;
}

import { PlainRoom } from "@/screens/unbuilt/PlainRoom";

export default () => <PlainRoom name="home.creation" />;

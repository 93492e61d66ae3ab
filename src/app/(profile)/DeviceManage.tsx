import { PlainRoom } from "@/screens/unbuilt/PlainRoom";

export default function DeviceManage() {
  return <PlainRoom name="profile.deviceManage.title" />;
}

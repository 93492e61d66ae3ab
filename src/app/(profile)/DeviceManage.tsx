export { DeviceDetailPage as default } from "@/screens/profile/device-manage/DeviceDetailPage";

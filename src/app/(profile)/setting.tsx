export { SettingPage as default } from "@/screens/profile/SettingPage";

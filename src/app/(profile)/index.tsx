export { ProfilePage as default } from "@/screens/profile/ProfilePage";

export { AccountSecurityPage as default } from "@/screens/profile/AccountSecurityPage";

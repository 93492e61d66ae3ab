export { AccountCancellationPage as default } from "@/screens/profile/AccountCancellationPage";

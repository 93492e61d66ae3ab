export { ConfigScreen as default } from "@/screens/config/ConfigScreen";

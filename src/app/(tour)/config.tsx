export { ConfigIndexScreen as default } from "@/screens/tour/ConfigIndexScreen";

export { ListScreen as default } from "@/screens/notifications/ListScreen";

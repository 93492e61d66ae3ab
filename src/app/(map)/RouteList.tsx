export { RouteList as default } from "@/screens/map/routes/RouteList";

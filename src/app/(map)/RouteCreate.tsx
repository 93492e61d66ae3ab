export { RouteCreate as default } from "@/screens/map/routes/RouteCreate";

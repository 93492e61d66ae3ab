export { RouteRun as default } from "@/screens/map/route-run/RouteRun";

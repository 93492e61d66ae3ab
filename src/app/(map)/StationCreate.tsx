export { StationCreate as default } from "@/screens/map/stations/StationCreate";

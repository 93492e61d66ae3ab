export { StationList as default } from "@/screens/map/stations/StationList";

export { MapCreateScreen as default } from "@/screens/map/map-create/MapCreateScreen";

export { IndexScreen as default } from "@/screens/tour/IndexScreen";

export { PhotosScreen as default } from "@/screens/tour/album/PhotosScreen";

export { CourseTutorialDetailScreen as default } from "@/screens/course/CourseTutorialDetailScreen";

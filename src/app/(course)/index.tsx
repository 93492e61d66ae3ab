export { CourseIndexScreen as default } from "@/screens/course/CourseIndexScreen";

export { CreateIndexPage as default } from "@/screens/creation/CreateIndexPage";

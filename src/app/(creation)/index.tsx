export { Creation as default } from "@/screens/creation/Creation";

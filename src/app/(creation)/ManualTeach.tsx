export { ManualTeachPage as default } from "@/screens/teach/ManualTeachPage";

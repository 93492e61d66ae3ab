export { SmartTaskPage as default } from "@/screens/smart-task/editor/SmartTaskPage";

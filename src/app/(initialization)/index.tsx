export { InitializationPage as default } from "@/screens/initialization/InitializationPage";

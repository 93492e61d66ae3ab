export { Console as default } from "@/screens/console/Console";

export { ImitatePage as default } from "@/screens/imitate/ImitatePage";

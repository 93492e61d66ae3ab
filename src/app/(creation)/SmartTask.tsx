import { useLocalSearchParams } from "expo-router";

import { SmartTaskPage } from "@/screens/smart-task/editor/SmartTaskPage";

/** The key resets the page when another task is opened. */
export default function SmartTask() {
  return <SmartTaskPage key={useLocalSearchParams<{ href?: string }>().href} />;
}

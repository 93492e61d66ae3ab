import { useLocalSearchParams } from "expo-router";

import { SmartTaskPage } from "@/screens/smart-task/editor/SmartTaskPage";

/** Another task begins anew, with nothing left over from the one before. */
export default function SmartTask() {
  return <SmartTaskPage key={useLocalSearchParams<{ href?: string }>().href} />;
}

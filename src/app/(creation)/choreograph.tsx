import { useLocalSearchParams } from "expo-router";

import { ChoreographPage } from "@/screens/choreograph/ChoreographPage";

/** The key resets the page when another work is opened. */
export default function Choreograph() {
  return <ChoreographPage key={useLocalSearchParams<{ danceName?: string }>().danceName} />;
}

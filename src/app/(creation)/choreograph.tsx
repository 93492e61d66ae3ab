import { useLocalSearchParams } from "expo-router";

import { ChoreographPage } from "@/screens/choreograph/ChoreographPage";

/** Another work begins anew, with nothing left over from the one before. */
export default function Choreograph() {
  return <ChoreographPage key={useLocalSearchParams<{ danceName?: string }>().danceName} />;
}

import { Screen } from "@/core/views/Screen";
import { VipList } from "@/screens/vip/VipList";

export default function VipListPage() {
  return (
    <Screen>
      <VipList />
    </Screen>
  );
}
